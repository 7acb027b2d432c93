/*
 * Lays out the drawer's menu for operations users, with links filtered by their rights and by
 * feature flags. Rights are read once at the top and passed down to the two tool sections, which
 * the phase two flag switches on together. Sections that could end up empty check for that first;
 * the others contain a link that needs no right, so their headings always have something below
 * them.
 */
import { canManageUsers } from "~/ops/canManageUsers";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { RoutePath } from "~/services/session/RoutePath";
import { type UserRights, useUser } from "~/services/session/UserContext";
import { NavDrawerLink } from "./NavDrawerLink";
import { NavDrawerDivider, NavDrawerSection } from "./NavDrawerSection";

/**
 * Route table shared by the three components below; the links take their targets from it.
 */
const ops = RoutePath.ops.children;

/**
 * `isMobile` affects Account alone, which needs a wide screen as well as the right to manage
 * users.
 */
export function OpsNavMenu({ isMobile }: { isMobile: boolean }) {
  // Without a user the empty object makes each right undefined, so links that need one are hidden
  // while User and Subscribed locations remain. It also spares the checks below any optional
  // chaining.
  const rights: UserRights = useUser().user ?? {};
  // Stands above the rights of both tool sections: a user who may revoke certificates still sees
  // no PKI tools while this flag is off.
  const [hasPhaseTwo] = useSplitTreatment(FeatureFlag.opsToolPhaseTwo);
  // The flag by itself decides about Firmware Updates; no right is asked for.
  const [hasOsPromotion] = useSplitTreatment(FeatureFlag.opsToolOsPromotion);

  return (
    <>
      {(rights.canApproveKTDriver || rights.canSubmitKTDriver) && (
        <NavDrawerSection subheader="Keystead Drivers">
          {rights.canApproveKTDriver && (
            <NavDrawerLink to={ops.approveKTDriver} icon="done" data-testid="approve-kt-driver">
              Approve
            </NavDrawerLink>
          )}
          {rights.canSubmitKTDriver && (
            <NavDrawerLink to={ops.submitKTDriver} icon="add-circle-outline" data-testid="submit-kt-driver">
              Submit
            </NavDrawerLink>
          )}
        </NavDrawerSection>
      )}
      <NavDrawerDivider />
      <NavDrawerSection subheader="Company">
        {rights.canManageSubscriptions && (
          <NavDrawerLink to={ops.subscriptions} icon="sell" data-testid="manage-subscriptions">
            Manage subscriptions
          </NavDrawerLink>
        )}
        {canManageUsers(rights) && !isMobile && (
          <NavDrawerLink to={ops.account} icon="business" data-testid="account">
            Account
          </NavDrawerLink>
        )}
        <NavDrawerLink to={ops.userSettings} icon="account-circle" data-testid="user-settings">
          User
        </NavDrawerLink>
      </NavDrawerSection>
      <NavDrawerDivider />
      <NavDrawerSection subheader="Ops tools">
        {rights.canSearchDealers && (
          <NavDrawerLink to={ops.searchDealers} icon="search" data-testid="search-dealers">
            Search dealers
          </NavDrawerLink>
        )}
        {rights.canGenerateActivationLink && (
          <NavDrawerLink to={ops.generateActivationLink} icon="person-add" data-testid="generate-activation-link">
            Account activation
          </NavDrawerLink>
        )}
        {rights.canMergeDealers && (
          <NavDrawerLink to={ops.mergeDealers} icon="group" data-testid="merge-dealers">
            Merge dealers
          </NavDrawerLink>
        )}
        {rights.canChangePartnerOfRecord && (
          <NavDrawerLink to={ops.transferLocation} icon="transfer" data-testid="transfer-location">
            Transfer location
          </NavDrawerLink>
        )}
        <NavDrawerLink to={ops.subscribedLocations} icon="paid" data-testid="subscribed-locations">
          Subscribed locations
        </NavDrawerLink>
        {hasOsPromotion && (
          <NavDrawerLink to={ops.osPromotion} icon="local-activity" data-testid="os-promotion">
            Firmware Updates
          </NavDrawerLink>
        )}
      </NavDrawerSection>
      {hasPhaseTwo && (
        <>
          <DevToolsNavSection rights={rights} />
          <PkiToolsNavSection canPrepopulateCvm={rights.canPrepopulateCvm} canRevokePkiCertificate={rights.canRevokePkiCertificate} />
        </>
      )}
    </>
  );
}

/**
 * Takes the whole set of rights and checks them link by link. The cache buster link has no
 * condition, so the section needs no check for being empty. It brings its own divider, which
 * therefore comes and goes with it.
 */
function DevToolsNavSection({ rights }: { rights: UserRights }) {
  // Read here because it concerns this section alone; with phase two off the component isn't
  // mounted and the flag isn't asked for.
  const [hasLogs] = useSplitTreatment(FeatureFlag.opsToolLogs);
  return (
    <>
      <NavDrawerDivider />
      <NavDrawerSection subheader="Dev tools">
        <NavDrawerLink to={ops.deviceSettingsCacheBuster} icon="storage" data-testid="device-settings-cache-buster">
          Device settings cache buster
        </NavDrawerLink>
        {rights.canUseDeviceTypeFirmwareTool && (
          <NavDrawerLink to={ops.queueProAppUpdate} icon="update" data-testid="queue-pro-app-update">
            Queue pro app update
          </NavDrawerLink>
        )}
        {rights.canUpdateDeviceEnvironment && (
          <NavDrawerLink to={ops.changeCloudServerUrl} icon="cloud-sync" data-testid="change-cloud-server-url">
            Change cloud server URL
          </NavDrawerLink>
        )}
        {hasLogs && (
          <NavDrawerLink to={ops.downloadLogs} icon="download" data-testid="download-logs">
            Download logs
          </NavDrawerLink>
        )}
      </NavDrawerSection>
    </>
  );
}

/**
 * Gets just the two rights it uses. The type fits because the rights are optional, which the empty
 * object in `OpsNavMenu` relies on too.
 */
function PkiToolsNavSection({ canPrepopulateCvm, canRevokePkiCertificate }: UserRights) {
  // Both links are conditional, so with neither right the heading and divider would stand over
  // nothing. One right is enough: with `canRevokePkiCertificate` alone the section shows Revoke
  // certificate and no more.
  if (!canPrepopulateCvm && !canRevokePkiCertificate) return null;
  return (
    <>
      <NavDrawerDivider />
      <NavDrawerSection subheader="PKI tools">
        {canPrepopulateCvm && (
          <NavDrawerLink to={ops.manualEntry} icon="add-circle-outline" data-testid="manual-entry">
            Manual entry
          </NavDrawerLink>
        )}
        {canRevokePkiCertificate && (
          <NavDrawerLink to={ops.revokeCertificate} icon="task" data-testid="revoke-certificate">
            Revoke certificate
          </NavDrawerLink>
        )}
      </NavDrawerSection>
    </>
  );
}
