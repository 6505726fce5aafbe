"""What the player is told when the server refuses."""
from sheet import add, design
from texts import text

ACTIONS = {"toast": 0, "restart": 1}


def derive():
    for error in design("errors"):
        message = error.message
        if not message.startswith("Str_"):
            message = text("common", f"Str_ErrorString_{error.status}", message)
        add("ErrorString", ErrorCode=error.status, Str_Id=message, Action=ACTIONS[error.action])
