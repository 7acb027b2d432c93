/*
 * Draws the bar above the inventory: the title with the company's name, the link for adding a
 * device and the switch between table and cards. The switch's state comes in from the page, which
 * hands the same object to the grid, so that both follow one choice.
 */
import Add from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { Link } from "react-router";
import { useCompany } from "~/services/session/CompanyContext";
import { RoutePath } from "~/services/session/RoutePath";
import { HeaderCardToggle } from "~/ui/grid/cards/HeaderCardToggle";
import type { CardToggle } from "~/ui/grid/cards/useCardToggle";
import { PageTitle } from "~/ui/page/PageTitle";

/**
 * The nested selector sizes the h2 elements inside the bar by breakpoint, without a prop on the
 * title.
 */
const header = { alignItems: "center", justifyContent: "space-between", gap: 2, "& h2": { fontSize: { xs: "0.75rem", sm: "0.875rem" } } };

/**
 * `tableId` begins the id of the add button, which ties that id to the grid's.
 */
export function InventoryHeader({ tableId, cardToggle }: { tableId: string; cardToggle: CardToggle }) {
  // Affects the button's size here; whether cards are shown is a separate value of the toggle.
  const { isMobile } = cardToggle;
  const company = useCompany();

  return (
    <Stack direction="row" sx={header}>
      <PageTitle title="Inventory" upperSubtitle={company.name} />
      <Stack direction="row" sx={{ flex: "none", alignItems: "center", gap: { xs: 1, md: 2 } }}>
        <Button
          id={`${tableId}-addDeviceToInventory`}
          component={Link}
          to={`${RoutePath.inventory}/add-device`}
          size={isMobile ? "small" : "medium"}
          aria-label="Add Device to Inventory"
          startIcon={<Add />}
        >
          Add Device
        </Button>
        <HeaderCardToggle cardToggle={cardToggle} />
      </Stack>
    </Stack>
  );
}
