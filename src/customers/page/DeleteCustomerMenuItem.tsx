import Delete from "@mui/icons-material/Delete";
import Box from "@mui/material/Box";
import Tooltip from "@mui/material/Tooltip";
import type { Customer } from "~/services/slices/Customer";
import { MenuItem } from "~/ui/menus/MenuItem";

export function DeleteCustomerMenuItem({ customer, onDelete }: { customer: Customer; onDelete: () => void }) {
  const { canDelete, isSharedIn, locations } = customer;
  if (isSharedIn || locations.length > 1) return null;

  const item = (
    <MenuItem id="LocationsMenu__deleteOption" label="Delete Customer" color="danger" disabled={!canDelete} onClick={onDelete}>
      <Delete color="error" />
    </MenuItem>
  );
  if (canDelete) return item;
  return (
    <Tooltip arrow describeChild title="You don't have permission to delete this customer.">
      <Box onClick={(event) => event.stopPropagation()}>{item}</Box>
    </Tooltip>
  );
}
