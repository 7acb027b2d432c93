/*
 * Draws the menu beside a location's title, with links for editing and permissions and an item for
 * deletion. The caller supplies the edit paths and the delete handler, while the ids for the
 * permissions link come from `useLocationIds`. What is offered depends on the location count, a
 * feature flag and whether the customer is shared in.
 */
import DeleteIcon from "@mui/icons-material/Delete";
import EditLocationAltIcon from "@mui/icons-material/EditLocationAlt";
import InfoOutlinedIcon from "@mui/icons-material/InfoOutlined";
import ManageAccountsIcon from "@mui/icons-material/ManageAccounts";
import PeopleIcon from "@mui/icons-material/People";
import Box from "@mui/material/Box";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { customerAddress, locationAddress } from "~/services/session/addresses";
import { Menu } from "~/ui/menus/Menu";
import { MenuItem } from "~/ui/menus/MenuItem";
import { Explanation } from "~/ui/text/Explanation";
import { useLocationIds } from "../useLocationIds";

type DeleteProps = { canDelete?: boolean; handleDeleteLocation: () => void };
type Props = DeleteProps & { editCustomerPath: string; editLocationPath: string; locationCount?: number; isSharedIn?: boolean };

/**
 * `deletion` gathers the remaining props, `canDelete` and the handler, and passes them on unread.
 */
export function CustomerMenu({ editCustomerPath, editLocationPath, locationCount = 0, isSharedIn = false, ...deletion }: Props) {
  const ids = useLocationIds();
  const [hasPermissions] = useSplitTreatment(FeatureFlag.multiSiteManagement);
  // A count that is not known yet arrives as 0 as well, so the menu stays away until then. The
  // return has to stay below the hooks, which must run on every render.
  if (locationCount === 0) return null;

  // With one location the link goes to that location's access settings, with two or more to the
  // customer's users.
  const permissionsPath =
    locationCount > 1 ? customerAddress(ids.customerId, "users") : locationAddress(ids, "project-settings/manage-access");
  return (
    <Box sx={{ "& .Menu__popoutList": { minWidth: "13rem" } }}>
      <Menu id="custMenu" anchor="left">
        <MenuItem id="customer__editLocation" color="dark" label="Edit Location" linkTo={editLocationPath}>
          <EditLocationAltIcon color="action" />
        </MenuItem>
        <MenuItem id="customer__editCustomer" color="dark" label="Edit Customer" linkTo={editCustomerPath}>
          <ManageAccountsIcon color="action" />
        </MenuItem>
        {hasPermissions && (
          <MenuItem id="customer__managePermissions" color="dark" label="Manage Permissions" linkTo={permissionsPath}>
            <PeopleIcon color="action" />
          </MenuItem>
        )}
        {!isSharedIn && <DeleteLocationMenuItem {...deletion} />}
      </Menu>
    </Box>
  );
}

/**
 * Without `canDelete` the item stays visible but disabled, so that its explanation can be read.
 */
function DeleteLocationMenuItem({ canDelete = false, handleDeleteLocation }: DeleteProps) {
  const item = (
    <MenuItem id="customer__deleteOption" color="danger" disabled={!canDelete} onClick={handleDeleteLocation}>
      <DeleteIcon />
      Delete Location
      {!canDelete && <InfoOutlinedIcon fontSize="small" />}
    </MenuItem>
  );
  if (canDelete) return item;
  // The div gives the tooltip an element that still receives pointer events, which a disabled item
  // may not.
  return (
    <Explanation arrow describeChild title="You do not have delete permissions on this location.">
      <div>{item}</div>
    </Explanation>
  );
}
