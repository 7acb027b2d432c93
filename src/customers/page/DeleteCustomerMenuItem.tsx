/*
 * Settles how deletion is offered in a customer's menu: not at all, as a working item, or as a
 * disabled one with the reason shown on hover.
 */
import Delete from "@mui/icons-material/Delete";
import Box from "@mui/material/Box";
import type { Customer } from "~/services/slices/Customer";
import { MenuItem } from "~/ui/menus/MenuItem";
import { Explanation } from "~/ui/text/Explanation";

export function DeleteCustomerMenuItem({ customer, onDelete }: { customer: Customer; onDelete: () => void }) {
  const { canDelete, isSharedIn, locations } = customer;
  // With two or more locations there is no item, whatever canDelete says; with none or one, the
  // permission decides.
  if (isSharedIn || locations.length > 1) return null;

  const item = (
    <MenuItem id="LocationsMenu__deleteOption" label="Delete Customer" color="danger" disabled={!canDelete} onClick={onDelete}>
      <Delete color="error" />
    </MenuItem>
  );
  if (canDelete) return item;
  // A disabled item takes no pointer events, so the box gives the explanation something to react
  // to. It also stops a click there from reaching handlers further up.
  return (
    <Explanation arrow describeChild title="You don't have permission to delete this customer.">
      <Box onClick={(event) => event.stopPropagation()}>{item}</Box>
    </Explanation>
  );
}
