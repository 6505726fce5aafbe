#pragma once

/// Makes the game's first scene, "Launch", lead to the gallery in place of the title.
void PutGalleryForTitle();
