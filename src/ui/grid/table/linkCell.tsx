import { TextLink } from "../../text/TextLink";
import type { GridCellParams } from "../GridColumn";

/** A `renderCell` that draws the value as a link where the row has an address for it, else as plain text. */
export function linkCell<Row>(addressOf: (row: Row) => string | undefined) {
  return ({ row, value, tabIndex }: GridCellParams<Row>) => {
    if (!value) return null;
    const address = addressOf(row);
    if (!address) return <span className="cell-text">{String(value)}</span>;
    return (
      <TextLink className="cell-text" variant="inherit" to={address} tabIndex={tabIndex}>
        {String(value)}
      </TextLink>
    );
  };
}
