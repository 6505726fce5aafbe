#pragma once

struct Account;
struct SubTableItem_Product;

/// The money for a step of the pedlar's trail is here. So it is taken at once, and a client that has died before it
/// could say so finds it taken. False for a product that is no such step.
bool TakePaidStep(Account& account, const SubTableItem_Product& product);
