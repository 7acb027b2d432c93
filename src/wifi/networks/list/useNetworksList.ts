/*
 * Merges the networks of a site and its controller into one sorted list, and supplies the columns,
 * loading states and commands that go with it. A click in a row comes back through `onAction` to
 * the edit, share or delete function here. A share that would replace another only opens the
 * dialog state; whoever draws the dialog then calls the share command. Deletions part ways by
 * owner: the controller removes its own networks at once, the site's are staged.
 */
import { useMemo, useState } from "react";
import { useNavigate } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { isFailedRead } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { compareNaturally } from "~/services/format/compareNaturally";
import { encodeSegment } from "~/services/requests";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import { useSteadyFunction } from "~/ui/grid/rows/useSteadyFunction";
import { useCommand } from "~/ui/writes/useCommand";
import { useManagedWifiController } from "../../controller/useManagedWifiController";
import { useImportNetworks } from "../../site/siteCommands";
import { useDeleteSsidTemplateMutation, useShareSsidTemplateMutation } from "../../site/siteWifi.slice";
import { useSiteWifiManagement } from "../../site/useSiteWifiManagement";
import { wifiAddress } from "../../site/wifiAddress";
import { orbNetworkId, type SsidTemplate } from "../SsidTemplate";
import { buildSecurityOptionMap } from "../securityOptions";
import { buildNetworkColumns, type NetworkActionName } from "./networkColumns";

/**
 * Has empty strings and not undefined, because `useState` infers the type of the dialog's state
 * from this object.
 */
export const CLOSED_OVERWRITE_DIALOG = { open: false, cloudSsidTemplateId: "", deviceFamily: "" };

/** The wireless networks by name, then the guest networks. */
function mergeNetworks(wireless: SsidTemplate[], guest: SsidTemplate[], orb: SsidTemplate[]) {
  // `sort` works in place, so it is given a new array, and guests are marked on copies; the source
  // lists stay as they were. The kind is compared first: wireless against guest gives 0 - 1 = -1,
  // and names count only when that difference is 0. ORB networks keep the mark they come with.
  return [...wireless, ...guest.map((network) => ({ ...network, isGuestNetwork: true })), ...orb].sort(
    (a, b) => Number(Boolean(a.isGuestNetwork)) - Number(Boolean(b.isGuestNetwork)) || compareNaturally(a.name ?? "", b.name ?? ""),
  );
}

export function useNetworksList(locationId: string, gridId: string) {
  const { customerId } = useLocationIds();
  const navigate = useNavigate();
  const { open } = useDialog();
  const { run, isBusy } = useCommand();
  const site = useSiteWifiManagement(locationId);
  const controller = useManagedWifiController(locationId);
  const { importNetworks } = useImportNetworks(locationId);
  const [deleteTemplate] = useDeleteSsidTemplateMutation();
  const [shareTemplate] = useShareSsidTemplateMutation();
  const [showGuestForOrb] = useSplitTreatment(FeatureFlag.wifiManagementORBShowGuest);
  const [isSharingOn] = useSplitTreatment(FeatureFlag.wifiManagementKTShared);
  const [ssidOverwriteDialog, setSsidOverwriteDialog] = useState(CLOSED_OVERWRITE_DIALOG);

  const mergedSsidItems = useMemo(
    () => mergeNetworks(site.ssidItems, site.guestSsidItems, controller.ssidItems),
    [site.ssidItems, site.guestSsidItems, controller.ssidItems],
  );

  // Serves both a direct share and a confirmed one. An ORB network is sent under the controller's
  // own id, "skylane-network-2" as "2"; where there is no such id, the template id goes out
  // unchanged.
  function handleShareSSIDwithKT({ deviceFamily, templateId }: { deviceFamily: string; templateId: string }) {
    const share = { locationId, deviceFamily, templateId: orbNetworkId(templateId) ?? templateId };
    return run({
      // `unwrap` makes a failed request reject; without it the promise would resolve with an error
      // inside.
      send: () => shareTemplate({ ...share, controllerId: controller.activeControllerId }).unwrap(),
      success: "Network shared with Keystead.",
      failure: "Unable to share the network with Keystead. Please try again.",
    });
  }

  function shareNetwork({ cloudSsidTemplateId, deviceFamily }: SsidTemplate) {
    // The share button is disabled on a network that is shared already, so a shared one found here
    // is a different one.
    const isAnotherShared = mergedSsidItems.some(({ isKTSharedSSID }) => isKTSharedSSID);
    if (isAnotherShared) setSsidOverwriteDialog({ open: true, cloudSsidTemplateId, deviceFamily: deviceFamily ?? "" });
    else handleShareSSIDwithKT({ deviceFamily: deviceFamily ?? "", templateId: cloudSsidTemplateId });
  }

  async function deleteNetwork({ cloudSsidTemplateId, name }: SsidTemplate) {
    // A value means that the controller owns the network. It decides both the wording of the
    // question and which command runs, so the two can't disagree.
    const orbId = orbNetworkId(cloudSsidTemplateId);
    const title = name || "Network";
    const content = `${title} will be removed from its access points ${orbId ? "at once" : "when the changes are applied"}.`;
    const buttons = { closeButtonContent: "Cancel", confirmButtonContent: "Delete" };
    // Nothing has been sent up to here, so a refusal ends without a message or a change.
    if (!(await isConfirmed(open({ variant: "confirm", v2: true, titleContent: "Delete Network?", content, ...buttons })))) return;
    if (orbId) return controller.deleteORBNetwork(orbId, name);
    return run({
      send: () => deleteTemplate({ locationId, cloudSsidTemplateId }).unwrap(),
      success: `${title} is pending deletion.`,
      failure: `Unable to delete ${title}. Please try again.`,
    });
  }

  function editNetwork({ cloudSsidTemplateId, isGuestNetwork }: SsidTemplate) {
    const page = `configuration/${isGuestNetwork ? "edit-guest" : "edit"}/${encodeSegment(cloudSsidTemplateId) ?? ""}`;
    // Replaces the list's entry in the browser history, as the toolbar's add links do.
    navigate(wifiAddress({ customerId, locationId }, page), { replace: true });
  }

  // During a rebuild the controller's failed reads are left out of the result below, so that a
  // group that is restarting shows as loading and not as an error.
  const { isLoading, isRebuilding } = controller;
  // Kept apart from `disabled`, because the toolbar receives the two as separate props.
  const isApplying = controller.isSetupInProgress || controller.isOptimizationUpdateInProgress;
  const disabled = Boolean(site.siteWork) || isLoading || isRebuilding || !site.isWiFiManagementEnabled;
  // The rows' lock joins both states with a command in progress, so a second action can't start
  // from a row while the first is running.
  const isLocked = disabled || isApplying || isBusy;
  // After a reload nothing is known of a rebooting group's networks: they are neither none nor a failure.
  const isAwaitingGroup = (isRebuilding || controller.isOptimizationUpdateInProgress) && mergedSsidItems.length === 0;
  // Needs the flag and the site's own setting; either one alone hides sharing.
  const offersSharing = isSharingOn && site.isSSIDKTShareEnabled;
  // The family sits in each device's metadata and is copied to the top level for the map. Memoized
  // because the columns depend on the result and would otherwise be rebuilt on each render.
  const securityModes = useMemo(() => {
    const accessPoints = site.devices.map((device) => ({ ...device, deviceFamily: device.metadata.deviceFamily }));
    return buildSecurityOptionMap(accessPoints, false, true);
  }, [site.devices]);
  // The columns are memoized on this function too, so it has to keep its identity between renders.
  // The lookup has no fallback: a new action name needs an entry here.
  const onAction = useSteadyFunction((action: NetworkActionName, network: SsidTemplate) => {
    ({ edit: editNetwork, share: shareNetwork, delete: deleteNetwork })[action](network);
  });

  return {
    columnConfig: useMemo(
      () => buildNetworkColumns({ isLocked, offersSharing, securityModes, onAction }),
      [isLocked, offersSharing, securityModes, onAction],
    ),
    cardToggle: useCardToggle(gridId),
    mergedSsidItems,
    isLoading: isLoading || isAwaitingGroup,
    isFetching: site.isFetchingSsid || site.isFetchingGuestSsid || controller.isFetching,
    failedControllerReads: isRebuilding ? [] : controller.networkReads.filter(isFailedRead),
    /** The site is not enrolled, or something runs there. */
    disabled,
    /** The controller's group is being set up. */
    isApplying,
    hasORBOnly: site.familyData.hasORBOnly,
    hasFactoryORB: site.orbFactory,
    showGuestForOrb,
    hasConnectedDevices: site.hasConnectedDevices,
    hasMaxNetworks: site.hasMaxNetworks,
    hasMaxGuestNetworks: site.hasMaxGuestNetworks,
    isImportInProgress: site.isImportInProgress,
    lastImportDate: site.lastImportDate,
    importNetworks,
    ssidOverwriteDialog,
    setSsidOverwriteDialog,
    handleShareSSIDwithKT,
  };
}
