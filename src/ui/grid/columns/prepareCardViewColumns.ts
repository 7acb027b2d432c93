import type { GridColumn } from "../GridColumn";

type Renderer<Row> = GridColumn<Row>["renderCell"];
type Options<Row> = { columns: GridColumn<Row>[]; isCardView: boolean; renderCardCell(own: Renderer<Row>): Renderer<Row> };

/** For a bare table that draws each row as one card, in its column "card". The others stay for search and sort. */
export function prepareCardViewColumns<Row>({ columns, isCardView, renderCardCell }: Options<Row>): GridColumn<Row>[] {
  const others = columns.filter(({ field }) => field !== "card");
  if (!isCardView) return others;

  const hidden = others.map((column) => ({ cellClassName: "hidden", isDrawn: false, ...column }));
  const card = columns.find(({ field }) => field === "card");
  if (!card) return hidden;
  return [...hidden, { ...card, align: "center", width: 90, flex: 1, cellClassName: "card", renderCell: renderCardCell(card.renderCell) }];
}

export function pickIfIncludes<Value>(text: unknown, part: string, value: Value) {
  return typeof text === "string" && text.includes(part) ? value : undefined;
}
