"""Tab-separated texts, coming in as what a designer writes and going out as what the game reads."""
import sys
from pathlib import Path
from types import SimpleNamespace

HERE = Path(__file__).resolve().parent

tables = {}  # name -> the lines of its text, header first


def lines_of(file):
    """The place and the cells of each line that is neither empty nor a comment."""
    for number, line in enumerate(file.read_text(encoding="utf-8").split("\n"), 1):
        if line.strip() and line[0] != "#":
            yield f"{file.name}:{number}", [cell.strip() for cell in line.split("\t")]


def number_or_text(cell):
    for kind in (int, float):
        try:
            return kind(cell)
        except ValueError:
            pass
    return cell


def design(name):
    """The rows of design/NAME.tsv, with its columns as attributes. Cells left out at the end of a line are empty."""
    (_, columns), *lines = lines_of(HERE / "design" / f"{name}.tsv")
    rows = []
    for place, cells in lines:
        if len(cells) > len(columns):
            sys.exit(f"{place}: more cells than columns")
        cells += [""] * (len(columns) - len(cells))
        rows.append(SimpleNamespace(**dict(zip(columns, map(number_or_text, cells)))))
    return rows


def written(value):
    if isinstance(value, bool):
        return "TRUE" if value else "false"
    if isinstance(value, float):
        return f"{value:.6f}".rstrip("0").rstrip(".")
    return str(value)


def add(table, **cells):
    """One more row. The first one names the columns."""
    lines = tables.setdefault(table, ["\t".join(cells)])
    if lines[0] != "\t".join(cells):
        sys.exit(f"{table}: a row has other columns than the first: {', '.join(cells)}")
    lines.append("\t".join(map(written, cells.values())))


def write(table, folder):
    folder.mkdir(parents=True, exist_ok=True)
    (folder / f"{table}.tsv").write_text("\n".join(tables[table]) + "\n", encoding="utf-8")


def by_id(name, column="id"):
    found = {}
    for row in design(name):
        if found.setdefault(getattr(row, column), row) is not row:
            sys.exit(f"{name}.tsv: two rows have the {column} {getattr(row, column)}")
    return found


def series(column, values, count, first=0, empty=""):
    """Cells for numbered columns: series("Story_{}", stories, 7)."""
    if len(values) > count:
        sys.exit(f"{column}: room for {count} values, not for {values}")
    return {column.format(first + index): value for index, value in enumerate([*values, *[empty] * count][:count])}
