/*
 * Covers an empty map with an explanation and sends the user on to the step that would fill it.
 * The dialog is permanently open and has no close handler, so Escape or a click beside it does
 * nothing; it goes away when navigation removes the map page.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import { useNavigate } from "react-router";
import { RoutePath } from "~/services/session/RoutePath";

/** Only its button closes it, by leaving the map. */
export function EmptyMapDialog({ hasLocations }: { hasLocations: boolean }) {
  const navigate = useNavigate();
  // With locations the button leads to the customer list, where addresses can be entered; without
  // any it leads to the form for adding a customer.
  return (
    <Dialog open maxWidth="sm">
      <DialogTitle>Gain Global Insight into the Health of Your Clients</DialogTitle>
      <DialogContent>
        <DialogContentText gutterBottom>
          Enter location addresses for your customers to see network status on a map view. View ISP outages and install integrity quickly
          and easily.
        </DialogContentText>
        <DialogContentText>
          {hasLocations ? "Get started by entering addresses and ISPs for your customers." : "Get started by adding your first customer."}
        </DialogContentText>
      </DialogContent>
      <DialogActions>
        <Button onClick={() => navigate(`${RoutePath.customers}/${hasLocations ? "" : "add"}`)}>OK</Button>
      </DialogActions>
    </Dialog>
  );
}
