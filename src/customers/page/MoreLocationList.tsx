/*
 * Lays out a customer's name, contact buttons, notification switch and menu, followed by the row
 * for adding a location while the multi-site flag is off. Calling, emailing and switching
 * notifications each exist as a header button and as a menu item, and isMobile picks one of the
 * two. Editing is in the menu at any width. Deletion starts from the menu too, but its dialog is
 * rendered at the end, outside the menu.
 */
import Edit from "@mui/icons-material/Edit";
import Email from "@mui/icons-material/Email";
import Notifications from "@mui/icons-material/Notifications";
import NotificationsOff from "@mui/icons-material/NotificationsOff";
import Phone from "@mui/icons-material/Phone";
import Divider from "@mui/material/Divider";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Tooltip from "@mui/material/Tooltip";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { mailtoAddress } from "~/services/session/addresses";
import type { Customer } from "~/services/slices/Customer";
import type { CardToggle } from "~/ui/grid/cards/useCardToggle";
import { Menu } from "~/ui/menus/Menu";
import { MenuItem } from "~/ui/menus/MenuItem";
import { PageTitle } from "~/ui/page/PageTitle";
import { customerPaths } from "../customerPaths";
import { isUsablePhone, toTelLink } from "../customerPhone";
import { useDeleteDialog } from "../deletion/useDeleteDialog";
import { AddLocationRow } from "./AddLocationRow";
import { DeleteCustomerMenuItem } from "./DeleteCustomerMenuItem";
import { useCustomerNotificationSwitch } from "./notificationSwitches";

/**
 * The whole cardToggle and the id are passed on to AddLocationRow; this component itself reads
 * just isMobile.
 */
type Props = { customerData: Customer; cardToggle: CardToggle; id?: string };

/** The header above each of a customer's tabs. On a phone its buttons move into the menu. */
export function MoreLocationList({ customerData: customer, cardToggle, id = "moreLocationList" }: Props) {
  const { customerId, phone, email, hasNotificationsEnabled } = customer;
  const { isMobile } = cardToggle;
  // LocationsTable reads the same flag the other way round: off, AddLocationRow appears here; on,
  // LocationsTableV2 appears above the grid. Changing the condition in one place alone would show
  // both or neither.
  const [isMultiSite] = useSplitTreatment(FeatureFlag.multiSiteManagement);
  // One handler serves the header button and the menu item. It writes the customer first and then
  // the locations listed in its record.
  const switchNotifications = useCustomerNotificationSwitch(customer);
  // The callback opens the dialog and the element draws it, so deleteDialog has to stay in the
  // output below for the menu item to have a visible effect.
  const { openDeleteDialog, deleteDialog } = useDeleteDialog("deleteCustomer", { customerId });
  // The icon follows the customer record passed in, not the click, so it changes when a new record
  // arrives.
  const bell = hasNotificationsEnabled ? <Notifications color="primary" /> : <NotificationsOff color="disabled" />;

  // A stored phone number that fails isUsablePhone gets neither button nor menu item, while an
  // email just has to be present. DeleteCustomerMenuItem may render nothing, so on a wide screen
  // the menu can shrink to the edit item.
  return (
    <>
      <Stack component="header" direction="row" sx={{ alignItems: "flex-end", gap: 1, mb: 2 }}>
        <PageTitle title={customer.name} upperSubtitle={customer.companyName} />
        {!isMobile && isUsablePhone(phone) && (
          <Tooltip title={phone}>
            <IconButton href={toTelLink(phone)} aria-label="call phone number">
              <Phone />
            </IconButton>
          </Tooltip>
        )}
        {!isMobile && email && (
          <Tooltip title={email}>
            <IconButton href={mailtoAddress(email)} aria-label="send email">
              <Email />
            </IconButton>
          </Tooltip>
        )}
        <Stack direction="row" sx={{ ml: "auto", gap: 1 }}>
          {!isMobile && (
            <IconButton aria-label="toggle notifications" aria-pressed={hasNotificationsEnabled} onClick={switchNotifications}>
              {bell}
            </IconButton>
          )}
          <Menu id="moreLocationsMenu">
            {isMobile && isUsablePhone(phone) && (
              <MenuItem id="moreLocationsMenu__callOption" label="Call Customer" aria-label="call phone number" linkTo={toTelLink(phone)}>
                <Phone color="action" />
              </MenuItem>
            )}
            {isMobile && email && (
              <MenuItem id="moreLocationsMenu__emailOption" label="Email Customer" aria-label="send email" linkTo={mailtoAddress(email)}>
                <Email color="action" />
              </MenuItem>
            )}
            <MenuItem id="moreLocationsMenu__editOption" label="Edit Customer" linkTo={customerPaths(customer).editCustomer}>
              <Edit color="action" />
            </MenuItem>
            {isMobile && (
              <MenuItem id="moreLocationsMenu__monitorOption" label="Monitor" onClick={switchNotifications}>
                {bell}
              </MenuItem>
            )}
            <DeleteCustomerMenuItem customer={customer} onDelete={openDeleteDialog} />
          </Menu>
        </Stack>
      </Stack>
      {!isMultiSite && !isMobile && <Divider sx={{ mb: 2 }} />}
      {!isMultiSite && <AddLocationRow id={id} customer={customer} cardToggle={cardToggle} />}
      {deleteDialog}
    </>
  );
}
