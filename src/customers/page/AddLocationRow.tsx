/*
 * Renders the controls above a customer's locations in two layouts: a plain row at the right, and
 * a titled row for use below tabs. Both place the same add button beside the card toggle, with the
 * order of the two reversed. The button depends on whether the customer is shared in.
 */
import Add from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { Link } from "react-router";
import type { Customer } from "~/services/slices/Customer";
import type { CardToggle } from "~/ui/grid/cards/useCardToggle";
import { Explanation } from "~/ui/text/Explanation";
import { customerPaths, NO_LOCATION_FOR_SHARED } from "../customerPaths";

type Props = { id: string; customer: Customer; cardToggle: CardToggle };

/**
 * The titled row spreads these styles and overrides what differs; its inner stack drops the bottom
 * margin, which would otherwise count twice.
 */
const row = { alignItems: "center", justifyContent: "flex-end", gap: { xs: 1, sm: 2 }, mb: 1 };

/** Ends the customer's header where there are no tabs. */
export function AddLocationRow(props: Props) {
  // On a wide screen that shows the table, the toggle is left out here.
  const { isMobile, isCardView, cardToggleButton } = props.cardToggle;
  return (
    <Stack direction="row" divider={<Divider orientation="vertical" flexItem />} sx={row}>
      {(isMobile || isCardView) && cardToggleButton}
      <AddLocationButton {...props} />
    </Stack>
  );
}

/** Takes the place of that row below the tabs, as the table's title. */
export function LocationsTableV2(props: Props) {
  const { isMobile, isCardView, cardToggleButton } = props.cardToggle;
  return (
    <Stack direction="row" sx={{ ...row, justifyContent: "space-between" }}>
      <Typography variant="h5" component="h2">
        Locations
      </Typography>
      <Stack direction="row" divider={<Divider orientation="vertical" flexItem />} sx={{ ...row, mb: 0 }}>
        <AddLocationButton {...props} />
        {(isMobile || isCardView) && cardToggleButton}
      </Stack>
    </Stack>
  );
}

/**
 * A disabled button receives no pointer events, so the span around it is what lets the explanation
 * appear on hover. For a customer that may get locations the explanation is empty.
 */
function AddLocationButton({ id, customer, cardToggle }: Props) {
  const canAdd = !customer.isSharedIn;
  return (
    <Explanation describeChild title={canAdd ? "" : NO_LOCATION_FOR_SHARED}>
      <span>
        <Button
          id={`${id}-addLocation`}
          component={Link}
          to={customerPaths(customer).addLocation}
          disabled={!canAdd}
          aria-label={canAdd ? "Add new location" : "Cannot add location - insufficient permissions"}
          size={cardToggle.isMobile ? "small" : "medium"}
          startIcon={<Add />}
          sx={{ whiteSpace: "nowrap" }}
        >
          Add Location
        </Button>
      </span>
    </Explanation>
  );
}
