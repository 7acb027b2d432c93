import TableRowsOutlined from "@mui/icons-material/TableRowsOutlined";
import ViewAgendaOutlined from "@mui/icons-material/ViewAgendaOutlined";
import Box from "@mui/material/Box";
import IconButton from "@mui/material/IconButton";
import { type ReactElement, useEffect } from "react";
import { useLocalStorage } from "~/services/storage/useStorage";
import { useIsBelow } from "../../theme/useIsBelow";

export type CardToggle = {
  cardToggleButton: ReactElement;
  handleToggleView(isCardView: boolean): void;
  isCardView: boolean;
  /** The screen is narrower than the md breakpoint. */
  isMobile: boolean;
};

const views = [
  { showsCards: true, label: "Card View Button", Icon: ViewAgendaOutlined },
  { showsCards: false, label: "Table View Button", Icon: TableRowsOutlined },
];

/** The choice between cards and table, shared by all that use the same id. A toggle that exists is handed back. */
export function useCardToggle(idOrToggle?: string | CardToggle, fallbackId = ""): CardToggle {
  const id = typeof idOrToggle === "string" ? idOrToggle : fallbackId;
  const existing = typeof idOrToggle === "string" ? undefined : idOrToggle;
  const isMobile = useIsBelow("md");
  const [stored, setStored] = useLocalStorage<boolean | undefined>(id ? `RDG-cardView-${id}` : "RDG-cardView", undefined);
  const isCardView = stored ?? isMobile;

  // The first default is stored, so that turning a tablet doesn't change the view.
  const needsDefault = !existing && stored === undefined;
  useEffect(() => {
    if (needsDefault) setStored(isMobile);
  }, [needsDefault, isMobile, setStored]);

  if (existing) return existing;
  const cardToggleButton = (
    <Box sx={{ display: "inline-flex", flex: "none" }}>
      {views.map(({ showsCards, label, Icon }) => (
        <IconButton
          key={label}
          aria-label={label}
          aria-pressed={showsCards === isCardView}
          sx={[{ borderRadius: 1 }, showsCards === isCardView && { "&, &:hover": { bgcolor: "background.accent" } }]}
          onClick={() => setStored(showsCards)}
        >
          <Icon fontSize="small" color={showsCards === isCardView ? "primary" : "disabled"} />
        </IconButton>
      ))}
    </Box>
  );
  return { cardToggleButton, handleToggleView: setStored, isCardView, isMobile };
}
