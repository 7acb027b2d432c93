/*
 * Draws the top of a customer's location page: name, contact links, notification bell, a menu to
 * edit or delete, and the tab of its locations. The reason against a deletion is worked out once
 * from the customer, and both disables the menu entry and explains it. The bell keeps its own
 * running state, so a switch under way replaces the bell by a spinner and leaves the rest of the
 * header alone. After a successful switch the cached location lists of the customer are reset,
 * which makes the table below read again.
 */
import CircularProgress from "@mui/material/CircularProgress";
import Stack from "@mui/material/Stack";
import { use, useState } from "react";
import { queryClient } from "~/services/queryClient";
import { customerAddress, mailtoAddress } from "~/services/session/addresses";
import type { Customer } from "~/services/slices/Customer";
import { usePutCustomersNotificationsV1Mutation } from "~/services/slices/customers.slice";
import { waitSeconds } from "~/services/waitSeconds";
import { Menu } from "~/ui/menus/Menu";
import { MenuItem } from "~/ui/menus/MenuItem";
import { LegacyTab } from "~/ui/older/tabs/LegacyTab";
import { LegacyTabs } from "~/ui/older/tabs/LegacyTabs";
import { PageTitle } from "~/ui/page/PageTitle";
import { SnackbarQueueContext } from "~/ui/snackbar/SnackbarQueueProvider";
import { ContactLink } from "../contactColumns";
import { customerPaths } from "../customerPaths";
import { formatPhoneInternational, toTelLink } from "../customerPhone";
import { useDeleteDialog } from "../deletion/useDeleteDialog";
import { useAskToDisable } from "../useNotificationSwitch";
import { Bell, cutTo, Refusal } from "./listParts";
import { LOCATION_LIST } from "./pagedLists";

const MOST_DELETED_LOCATIONS = 100;

/**
 * Gives a text when the deletion is refused and `false` when it is not, which suits both `Refusal`
 * and the `disabled` flag. The missing permission is told first, whatever the size. A customer
 * with 100 locations may still be deleted, one with 101 may not.
 */
function deletionRefusal({ canDelete, totalLocations }: Customer) {
  if (!canDelete) return "You don't have permission to delete this customer.";
  return totalLocations > MOST_DELETED_LOCATIONS && `A customer with more than ${MOST_DELETED_LOCATIONS} locations cannot be deleted.`;
}

export function LegacyCustomerHeader({ customer }: { customer: Customer }) {
  // The default lets `phone.length` be read when the field is absent. A number of up to four
  // characters gets no link.
  const { customerId, phone = "", email } = customer;
  const { openDeleteDialog, deleteDialog } = useDeleteDialog("deleteCustomer", { customerId });
  const refusal = deletionRefusal(customer);

  return (
    <div>
      <Stack component="header" direction="row" sx={{ alignItems: "flex-end", gap: 1, mb: 2 }}>
        <Stack direction="row" sx={{ flex: 1, minWidth: 0, alignItems: "flex-end", flexWrap: "wrap", columnGap: 3, rowGap: 1 }}>
          <PageTitle title={customer.name} upperSubtitle={customer.companyName} />
          {phone.length > 4 && <ContactLink href={toTelLink(phone)}>{formatPhoneInternational(phone)}</ContactLink>}
          {email && <ContactLink href={mailtoAddress(email)}>{cutTo(45, email)}</ContactLink>}
        </Stack>
        <CustomerBell customer={customer} />
        <Menu id="moreLocationsMenu">
          <MenuItem id="moreLocationsMenu__editOption" label="Edit Name" icon="edit" linkTo={customerPaths(customer).editCustomer} />
          <Refusal text={refusal}>
            <MenuItem label="Delete" icon="trash" color="danger" disabled={Boolean(refusal)} onClick={openDeleteDialog} />
          </Refusal>
        </Menu>
      </Stack>
      <LegacyTabs>
        <LegacyTab icon="location" label="Locations" path={customerAddress(customerId, "more-locations")} />
      </LegacyTabs>
      {deleteDialog}
    </div>
  );
}

function CustomerBell({ customer: { customerId, hasNotificationsEnabled } }: { customer: Customer }) {
  const askToDisable = useAskToDisable();
  const [putCustomer] = usePutCustomersNotificationsV1Mutation();
  const { enqueue } = use(SnackbarQueueContext);
  const [isRunning, setIsRunning] = useState(false);

  async function toggle() {
    const buttons = { confirmButtonId: "notificationsToggle__button", closeButtonId: "notificationsClose__button" };
    // Only switching off asks first. A declined question leaves before the spinner appears and
    // before anything is sent.
    if (hasNotificationsEnabled && !(await askToDisable("customer", buttons))) return;
    setIsRunning(true);
    // The mutation hands its failure back as `error` instead of throwing, so the lines below run
    // in both cases and the spinner is taken away after a failure too.
    const { error } = await putCustomer({ customerId, enable: !hasNotificationsEnabled });
    if (error) {
      const content = "An unexpected error occurred while updating the notifications. Please try again in a few moments.";
      enqueue({ content, color: "danger", lifespan: 4000 });
    } else {
      // The service takes a while to carry the switch to every location.
      await waitSeconds(5);
      // This key is the beginning of the one the location list uses, so its lists are reset under
      // every search, filter and sort, but for this customer only. It has to come after the wait,
      // or the rows could be read with their former switches. Nothing waits for the new read, so
      // the bell returns meanwhile.
      void queryClient.resetQueries({ queryKey: [LOCATION_LIST, customerId] });
    }
    setIsRunning(false);
  }

  return isRunning ? (
    <CircularProgress size={24} aria-label="Saving" sx={{ m: "8px" }} />
  ) : (
    <Bell isOn={hasNotificationsEnabled} onPress={toggle} />
  );
}
