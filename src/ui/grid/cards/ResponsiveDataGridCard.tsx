/*
 * Draws one row as a card with a head, lines that unfold and a footer. The columns are first
 * sorted into places by layOutCard, and each line is then drawn through a CardField, which reports
 * whether it turned out blank. Those reports are kept in the card's state and decide whether there
 * is anything to unfold. The finished component is memoized, so a card is drawn again only when
 * its props differ or its own state changes.
 */
import ExpandMore from "@mui/icons-material/ExpandMore";
import Box from "@mui/material/Box";
import Card from "@mui/material/Card";
import Checkbox from "@mui/material/Checkbox";
import Collapse from "@mui/material/Collapse";
import IconButton from "@mui/material/IconButton";
import Radio from "@mui/material/Radio";
import type { SxProps, Theme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import { type ComponentType, memo, type ReactNode, useId, useState } from "react";
import { isSameData } from "~/services/isSameData";
import { isSelectingText } from "~/ui/text/isSelectingText";
import { sxList } from "~/ui/theme/sxList";
import { type CardActionProps, DISABLED_ROW_CLASS, FOOTER_CARD_FIELD, type GridColumn, type GridRowId, getValue } from "../GridColumn";
import { greyedControlsCatchPresses, isFromControl } from "../table/cellControls";
import { CardActions } from "./CardActions";
import { CardField } from "./CardField";

type Props<Row> = {
  rowId: GridRowId;
  row: Row;
  columns: GridColumn<Row>[];
  Action: ComponentType<CardActionProps<Row>>;
  /** Without it the card has no selection control. */
  selectionMode?: "single" | "multiple";
  isSelected: boolean;
  isSelectable: boolean;
  onSelect(row: Row, isSelected: boolean): void;
  onOpen?(row: Row): void;
  showMobileMenu?: boolean;
  disableCardTitle?: boolean;
  v2?: boolean;
  className?: string;
  sx?: SxProps<Theme>;
};

const dimmedWhenDisabled = { [`&.${DISABLED_ROW_CLASS}`]: { color: "text.secondary", fontStyle: "italic" } };

type CardLine = { field: string; label?: string; content: ReactNode };

/**
 * The column's own renderer wins over its formatter, and the formatter over the plain text. The
 * raw value 0 gives null, but a formatter that turns it into "0 kg" gives a line.
 */
function drawValue<Row>(column: GridColumn<Row>, id: GridRowId, row: Row): ReactNode {
  const value = getValue(column, row);
  if (column.renderCell) return column.renderCell({ id, field: column.field, row, value, tabIndex: 0, isEditing: false });
  if (column.valueFormatter) return column.valueFormatter(value, row);
  return value ? String(value) : null;
}

/** Sorts the columns into the places of a card. An empty text, 0 and false give no line. */
function layOutCard<Row>(columns: GridColumn<Row>[], id: GridRowId, row: Row) {
  const places: Record<"title" | "important" | "data" | "footer", CardLine[]> = { title: [], important: [], data: [], footer: [] };
  for (const column of columns) {
    const { field, type, hide, isTitle, isImportant, headerName } = column;
    const isFooter = field === FOOTER_CARD_FIELD;
    // A hidden column is left out unless it is the footer, and columns of type "actions" are never
    // drawn as lines.
    const content = type !== "actions" && (isFooter || !hide) && drawValue(column, id, row);
    // The first match wins: a column marked as both title and important goes to the title.
    const place = isFooter ? "footer" : isTitle ? "title" : isImportant ? "important" : "data";
    // An element is truthy even if it will draw nothing, so such a line is kept here and left for
    // CardField to judge.
    if (content) places[place].push({ field, label: headerName, content });
  }
  // Actions are gathered from each column that has `getActions`, hidden or not, in the order of
  // the columns.
  return { ...places, actions: columns.flatMap((column) => column.getActions?.({ id, row, isEditing: false }) ?? []) };
}

function GridCard<Row>({ rowId, row, columns, selectionMode, disableCardTitle, v2, ...props }: Props<Row>) {
  const titleId = useId();
  // This state is lost when CardWindow stops drawing the card's batch, so a card scrolled far away
  // comes back folded.
  const [isExpanded, setIsExpanded] = useState(false);
  // Keyed by field. A field without an entry counts as not blank, so lines start out visible.
  const [blank, setBlank] = useState<Record<string, boolean>>({});
  const { title, important, data, footer, actions } = layOutCard(columns, rowId, row);
  const Control = selectionMode === "single" ? Radio : Checkbox;
  // Important lines stand in the head, beside the selection control or in place of the missing
  // title; otherwise they go below the head at full width.
  const hasImportantInHead = selectionMode || disableCardTitle;

  // The updater form matters: several lines may report in the same pass, and each must build on
  // the others' entries.
  const drawLine = ({ field, label, content }: CardLine) => (
    <CardField
      key={field}
      label={label}
      v2={v2}
      isBlank={blank[field] === true}
      onBlankChange={(isBlank) => setBlank((before) => ({ ...before, [field]: isBlank }))}
    >
      {content}
    </CardField>
  );

  // The gap below a card is padding, so it counts in the batch height that CardWindow measures.
  // Only the first title column is shown. The unfold button is disabled when `data` is empty,
  // since `every` is true for an empty list, or when each line is blank; with two of three blank
  // it stays enabled. Collapse keeps its lines mounted while folded, which lets them report before
  // anyone unfolds the card.
  return (
    <Box sx={{ pb: 2 }}>
      <Card
        variant="outlined"
        data-id={rowId}
        className={props.className}
        sx={sxList(
          { position: "relative", px: 2, py: 1.5, cursor: props.onOpen && "pointer", ...dimmedWhenDisabled },
          greyedControlsCatchPresses,
          props.sx,
        )}
        onClick={(event) => isFromControl(event) || isSelectingText(event) || props.onOpen?.(row)}
      >
        <Box sx={{ display: "flex", alignItems: "flex-start", gap: 0.5 }}>
          {selectionMode && (
            <Control
              size="small"
              sx={{ p: 1, ml: -1 }}
              name={selectionMode === "single" ? "card-selection" : undefined}
              checked={props.isSelected}
              disabled={!props.isSelectable}
              slotProps={{ input: { "aria-label": "Select row", "aria-describedby": titleId } }}
              onClick={(event) => event.stopPropagation()}
              onChange={(_, isChecked) => props.onSelect(row, isChecked)}
            />
          )}
          <Box sx={{ flex: 1, minWidth: 0 }}>
            {!disableCardTitle && (
              <Typography
                id={titleId}
                component="div"
                sx={{ display: "flex", alignItems: "center", minHeight: 34, fontWeight: 500, overflowWrap: "anywhere" }}
              >
                {title[0]?.content}
              </Typography>
            )}
            {hasImportantInHead && important.map(drawLine)}
          </Box>
          <CardActions row={row} actions={actions} Action={props.Action} hasMenu={props.showMobileMenu} />
          <IconButton
            size="small"
            aria-label="Show more"
            aria-expanded={isExpanded}
            aria-describedby={titleId}
            disabled={data.every(({ field }) => blank[field])}
            onClick={() => setIsExpanded(!isExpanded)}
          >
            <ExpandMore sx={{ transition: "rotate 150ms", rotate: isExpanded ? "180deg" : "0deg" }} />
          </IconButton>
        </Box>
        {!hasImportantInHead && important.map(drawLine)}
        <Collapse in={isExpanded}>{data.map(drawLine)}</Collapse>
        {footer.map(drawLine)}
      </Card>
    </Box>
  );
}

/**
 * The cast gives back the type parameter that `memo` drops. A change of data reaches the card only
 * if `isSameData` sees a difference in the props.
 */
export const ResponsiveDataGridCard = memo(GridCard, (before, after) => isSameData(before, after)) as <Row>(props: Props<Row>) => ReactNode;
