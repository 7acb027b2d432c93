/*
 * Draws a bar of tabs and, beside or below it, the panel of the chosen one. The children become a
 * list of records with label, value and index; the bar, the search for the shown panel and the ids
 * that tie a tab to its panel all read that list. Only the chosen value is kept as state.
 */
import Box from "@mui/material/Box";
import type { SxProps, Theme } from "@mui/material/styles";
import Tab from "@mui/material/Tab";
import Tabs from "@mui/material/Tabs";
import { Children, cloneElement, isValidElement, type ReactNode, type SyntheticEvent, useId, useState } from "react";
import { sxList } from "~/ui/theme/sxList";
import { useIsBelow } from "../theme/useIsBelow";

interface PanelProps {
  label: string;
  /** The label when absent. */
  value?: string;
  index?: number;
  children?: ReactNode;
}

interface Props {
  /** `WorkflowPanel`s, or any components that take a `label`. */
  children: ReactNode;
  defaultValue: string;
  onChange?: (value: string, event: SyntheticEvent) => void;
  orientation?: "auto" | "horizontal" | "vertical";
  sx?: SxProps<Theme>;
}

/**
 * `WorkflowTabs` reads the label and value from the element's props, so nothing of them is drawn
 * here.
 */
export function WorkflowPanel({ children }: PanelProps) {
  return children;
}

const listStyle = {
  minWidth: "8rem",
  flexShrink: 0,
  border: 0,
  "& .MuiTabs-indicator": { bgcolor: "background.default" },
  "& .MuiTab-root": {
    flexDirection: "row",
    justifyContent: "space-between",
    gap: 2,
    textAlign: "left",
    color: "primary.main",
    borderStyle: "solid",
    borderColor: "background.paper",
    borderWidth: { xs: "0 1px 0 0", md: "0 0 1px" },
    // Every tab keeps room for the sign, so that choosing one moves nothing.
    "&::after": { content: '">"', fontSize: 20, fontWeight: 500, lineHeight: 1, visibility: "hidden" },
    "&.Mui-selected": { color: "text.primary", "&::after": { visibility: "visible" } },
  },
};

/** Tabs that are not part of the address. */
export function WorkflowTabs({ children, defaultValue, onChange, orientation = "auto", sx }: Props) {
  const id = useId();
  // Read on the first render only: a later change of `defaultValue` does not move the choice.
  const [selected, setSelected] = useState(defaultValue);
  const isWide = !useIsBelow("md");
  const isVertical = orientation === "auto" ? isWide : orientation === "vertical";
  // Filtering comes before numbering, so `false` children take no index. Values must differ, since
  // they serve as keys and the search takes the first match; a panel labelled "Power" without a
  // value gets "Power".
  const panels = Children.toArray(children)
    .filter(isValidElement<PanelProps>)
    .map((panel, index) => ({ panel, index, label: panel.props.label, value: panel.props.value ?? panel.props.label }));
  // Undefined when no panel has the selected value, for instance after the chosen one was taken
  // away; then no tab is marked and no panel drawn.
  const shown = panels.find(({ value }) => value === selected);

  function select(event: SyntheticEvent, value: string) {
    setSelected(value);
    onChange?.(value, event);
  }

  return (
    <Box
      data-testid="WorkflowTabs"
      sx={sxList({ display: "flex", flexDirection: isVertical ? "row" : "column", flexGrow: 1, gap: 3, minWidth: 0 }, sx)}
    >
      <Tabs
        value={shown ? selected : false}
        onChange={select}
        orientation={isVertical ? "vertical" : "horizontal"}
        variant="scrollable"
        scrollButtons={false}
        sx={listStyle}
      >
        {panels.map(({ label, value, index }) => (
          <Tab key={value} id={`${id}tab-${index}`} aria-controls={`${id}panel-${index}`} aria-label={label} label={label} value={value} />
        ))}
      </Tabs>
      {shown && (
        <Box
          key={shown.value}
          role="tabpanel"
          id={`${id}panel-${shown.index}`}
          aria-labelledby={`${id}tab-${shown.index}`}
          sx={{ flexGrow: 1, minWidth: 0 }}
        >
          {cloneElement(shown.panel, { index: shown.index, value: shown.value })}
        </Box>
      )}
    </Box>
  );
}
