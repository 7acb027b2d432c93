/*
 * Builds the side menu for operations staff: a column of links under the headings for drivers,
 * company, ops tools and dev tools. Two kinds of gate decide what appears: rights on the signed-in
 * user and feature flags, and some of the dev tools need both at once. Neither is kept in state
 * here, so the menu follows whatever the hooks return on each render. Every link receives the same
 * callback, through which choosing an entry can close the flyout in the parent that owns its open
 * state.
 */
import { canManageUsers } from "~/ops/canManageUsers";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { RoutePath } from "~/services/session/RoutePath";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { DrawerItem } from "./DrawerItem";

/**
 * The same path constants serve the other ops menus and their tests, so a route renamed there
 * moves every entry here along with it.
 */
const ops = RoutePath.ops.children;

/**
 * The menu never opens or hides itself; the parent does so through this setter, which is only ever
 * called with false here.
 */
export function OpsFlyoutMenu({ setIsMenuOpen }: { setIsMenuOpen: (isOpen: boolean) => void }) {
  // Handed to each entry rather than called here, because the entry decides whether a choice
  // closes the flyout: it does in the phone shell and in a phone's browser, but not in a desktop
  // browser.
  const close = () => setIsMenuOpen(false);
  // Rights are read one by one, so a user with only canMergeDealers gets "Merge dealers" next to
  // the entries that need no right.
  const user = useUserDetails();
  // Gates the whole "Dev tools" group, heading included. Three of its entries also need a right of
  // their own; the cache buster needs the flag alone.
  const [hasPhaseTwo] = useSplitTreatment(FeatureFlag.opsToolPhaseTwo);
  // Kept apart from the second phase: with that flag off and this one on, "Download Logs" follows
  // directly after the ops tools.
  const [hasLogs] = useSplitTreatment(FeatureFlag.opsToolLogs);
  // The flag is the only condition for "Firmware Updates"; no user right is asked for.
  const [hasOsPromotion] = useSplitTreatment(FeatureFlag.opsToolOsPromotion);

  // The driver heading needs either driver right, or it would stand over nothing. "Company" and
  // "Ops Tools" need no such check, since "User" and "Subscribed Locations" are shown to everyone
  // and keep those groups from being empty.
  return (
    <>
      {(user.canApproveKTDriver || user.canSubmitKTDriver) && <h3>Keystead Drivers</h3>}
      {user.canApproveKTDriver && (
        <DrawerItem linkTo={ops.approveKTDriver} icon="check-icon" close={close} data-testid="drawerMenu__opsDriverApprove">
          Approve
        </DrawerItem>
      )}
      {user.canSubmitKTDriver && (
        <DrawerItem linkTo={ops.submitKTDriver} icon="add" close={close} data-testid="drawerMenu__opsDriverSubmit">
          Submit
        </DrawerItem>
      )}

      <h3>Company</h3>
      {user.canManageSubscriptions && (
        <DrawerItem linkTo={ops.subscriptions} icon="newkit-sell" close={close} data-testid="drawerMenu__manangeSubscriptions">
          Manage Subscriptions
        </DrawerItem>
      )}
      {canManageUsers(user) && (
        <DrawerItem linkTo={ops.account} icon="company" close={close} data-testid="drawerMenu__opsAccount">
          Account
        </DrawerItem>
      )}
      <DrawerItem linkTo={ops.userSettings} icon="cog" close={close} data-testid="drawerMenu__userSettingsLink">
        User
      </DrawerItem>

      <h3>Ops Tools</h3>
      {user.canSearchDealers && (
        <DrawerItem linkTo={ops.searchDealers} icon="search" close={close} data-testid="drawerMenu__opsSearch">
          Search dealers
        </DrawerItem>
      )}
      {user.canGenerateActivationLink && (
        <DrawerItem linkTo={ops.generateActivationLink} icon="user" close={close} data-testid="drawerMenu__opsActivation">
          Account activation
        </DrawerItem>
      )}
      {user.canMergeDealers && (
        <DrawerItem linkTo={ops.mergeDealers} icon="members" close={close} data-testid="drawerMenu__opsMerge">
          Merge dealers
        </DrawerItem>
      )}
      {user.canChangePartnerOfRecord && (
        <DrawerItem linkTo={ops.transferLocation} icon="newkit-move-down" close={close} data-testid="drawerMenu__TransferLocation">
          Transfer Location
        </DrawerItem>
      )}
      <DrawerItem linkTo={ops.subscribedLocations} icon="newkit-currency" close={close} data-testid="drawerMenu__LocationsLink">
        Subscribed Locations
      </DrawerItem>
      {hasOsPromotion && (
        <DrawerItem linkTo={ops.osPromotion} icon="local-activity" close={close} data-testid="drawerMenu__OsPromotionLink">
          Firmware Updates
        </DrawerItem>
      )}

      {hasPhaseTwo && (
        <>
          <h3>Dev tools</h3>
          <DrawerItem
            linkTo={ops.deviceSettingsCacheBuster}
            icon="newkit-storage"
            close={close}
            data-testid="drawerMenu__deviceSettingsCacheBuster"
          >
            Device Settings Cache Buster
          </DrawerItem>
          {user.canUseDeviceTypeFirmwareTool && (
            <DrawerItem linkTo={ops.queueProAppUpdate} icon="newkit-update" close={close} data-testid="drawerMenu__opsQueueProAppUpdate">
              Queue Pro App Update
            </DrawerItem>
          )}
          {user.canUpdateDeviceEnvironment && (
            <DrawerItem
              linkTo={ops.changeCloudServerUrl}
              icon="newkit-cloud-sync"
              close={close}
              data-testid="drawerMenu__changeCloudServerUrl"
            >
              Change Cloud Server URL
            </DrawerItem>
          )}
          {user.canRevokePkiCertificate && (
            <DrawerItem linkTo={ops.revokeCertificate} icon="newkit-task" close={close} data-testid="drawerMenu__revokeCertificate">
              Revoke Certificate
            </DrawerItem>
          )}
        </>
      )}
      {hasLogs && (
        <DrawerItem linkTo={ops.downloadLogs} icon="download" close={close}>
          Download Logs
        </DrawerItem>
      )}
    </>
  );
}
