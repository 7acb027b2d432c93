/*
 * Gathers what the profile form shows and turns the form's values back into requests. The client
 * lists, the profile and its schedules are read separately; the first stored profile to arrive is
 * copied into state and stays the baseline that edits are measured against. A save builds name and
 * devices from the form, writes the profile, then the schedule switches, and only after both
 * refreshes the cached reads and leaves the screen. `useWirelessProfiles` also serves the schedule
 * page, which uses it to tell whether the profile exists.
 */
import { useRef, useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { CustomersActions } from "~/services/facades/CustomersActions";
import { failureText, withLostAnswer } from "~/services/failure";
import { filterPair } from "~/services/filters";
import { queryClient } from "~/services/queryClient";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { useBreadcrumbName } from "~/ui/breadcrumbs/BreadcrumbContext";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import type { NetworkClientLists } from "~/wifi/clients/NetworkClientLists";
import { networkControlsAddress, profileAddress } from "../../clientServiceAddresses";
import { useDialogs } from "../../useDialogs";
import { useOpeningQuery } from "../../useOpeningQuery";
import { getWirelessSchedules, updateWirelessSchedules, useWirelessSchedules } from "../schedules/scheduleRequests";
import { enabledField, settingsOf, type WirelessSchedule } from "../schedules/WirelessSchedule";
import { storedProfiles } from "../useProfileRows";
import {
  createWirelessProfile,
  deleteWirelessProfile,
  getWirelessProfiles,
  isPaused,
  type ProfileSettings,
  profileRecord,
  updateWirelessProfile,
  wirelessProfilesUrl,
} from "../wirelessProfiles";
import { tickedDevices } from "./wirelessClients";

/** Besides these, one switch for each schedule. */
export type ProfileValues = { profileName: string; associatedDevicesSelect: string[] } & Record<string, unknown>;

/**
 * The read and `refresh` both build their key through this helper. A key written out by hand in
 * one of them could drift, and the invalidation would then miss the cached entry.
 */
const clientListsKey = (customerId: string) => ["/v1/customers/networkclientlists", customerId];
const profilesKey = (customerId: string, profileId?: string) => [wirelessProfilesUrl, customerId, profileId];

function useCustomerNetworkClientLists(customerId: string) {
  async function read(): Promise<NetworkClientLists> {
    const { data } = await CustomersActions.getNetworkClientLists<NetworkClientLists & ServiceAnswer & { dateTime?: string }>({
      customerId,
    });
    // Two answers that differ in `dateTime` or `message` alone give equal results, since only the
    // lists are kept.
    const { dateTime: _dateTime, message: _message, ...lists } = data;
    return lists;
  }
  // Each client names the profile that it belongs to.
  return useOpeningQuery(profileRecord(customerId, clientListsKey(customerId), read));
}

/** With a `profileId` that profile alone; no items where the customer has no such profile. */
function readProfiles(customerId: string, profileId: string | undefined) {
  // A missing or empty id yields no filter, so the request would bring up to 100 of the customer's
  // profiles instead of one.
  const filter = profileId && filterPair("wirelessProfileId", profileId);
  return getWirelessProfiles({ customerId, limit: 100, filter });
}

export function useWirelessProfiles(customerId: string, profileId: string | undefined) {
  const read = () => readProfiles(customerId, profileId);
  // The flag is false for a missing or empty id, where the read would not be narrowed to one
  // profile.
  return useOpeningQuery(profileRecord(customerId, profilesKey(customerId, profileId), read), Boolean(profileId));
}

/**
 * Compares the name and the set of MAC addresses; a device's name or maker does not count. With
 * nothing stored, the name already differs from undefined, so `stored.devices` is never reached.
 */
function isEdited({ name, devices }: ProfileSettings, stored: ProfileSettings | undefined) {
  // Sorting makes the order of ticking irrelevant: B, A and A, B give the same text. `map` has
  // made a new array by then, so `sort` does not reorder the list held in state.
  const macsOf = (list: ProfileSettings["devices"] = []) => JSON.stringify(list.map(({ macAddress }) => macAddress).sort());
  return name !== stored?.name || macsOf(devices) !== macsOf(stored.devices);
}

/** A schedule is sent whole for the sake of its switch, so all but a switch that the user has moved comes from a fresh read. */
async function saveScheduleSwitches(wirelessProfileId: string, shown: WirelessSchedule[], values: ProfileValues) {
  if (shown.length === 0) return;
  const { data } = await getWirelessSchedules({ wirelessProfileId });
  const items = shown.flatMap((schedule) => {
    const { wirelessScheduleId } = schedule;
    const fresh = data.items.find((one) => one.wirelessScheduleId === wirelessScheduleId);
    // A schedule that has been deleted since the page read it has no fresh counterpart and is left
    // out of the update.
    if (!fresh) return [];
    const isOn = Boolean(values[enabledField(schedule)]);
    // Example: shown on, form on, fresh off gives off, because the user did not move the switch.
    // Shown on, form off gives off whatever the fresh state is. `isEnabled` has to follow the
    // spread to win over a value in the settings.
    return { wirelessScheduleId, ...settingsOf(fresh), isEnabled: isOn === Boolean(schedule.isEnabled) ? fresh.isEnabled : isOn };
  });
  if (items.length > 0) await updateWirelessSchedules({ items });
}

/** What the editor of a new profile, or of the one with `profileId`, reads and writes. */
export function useProfileEditor(profileId: string | undefined) {
  const ids = useLocationIds();
  const { customerId } = ids;
  const clientLists = useCustomerNetworkClientLists(customerId);
  const profiles = useWirelessProfiles(customerId, profileId);
  const schedules = useWirelessSchedules(customerId, profileId);
  const { confirm, alert } = useDialogs();
  const { enqueueSuccessSnackbar } = useSnackbar();
  const { returnTo, goBackOr } = useLeaveScreen();
  const deletion = useCommand();

  const [profile, setProfile] = useState<ProfileSettings>();
  const stored = profiles.currentData?.at(0);
  // Setting state while rendering is allowed here because `!profile` ends it after one pass. The
  // same guard keeps a later refetch from replacing the baseline under a form in use.
  if (!profile && stored) setProfile(stored);
  useBreadcrumbName(profileId, profile?.name);

  const clients = clientLists.currentData?.wireless ?? [];
  const list = networkControlsAddress(ids);
  const goBack = () => goBackOr(list);

  // A save or delete can change both reads: the profile itself, and the clients that name it. The
  // invalidations are not awaited, so leaving the screen does not wait for a refetch.
  function refresh() {
    for (const queryKey of [clientListsKey(customerId), profilesKey(customerId, profileId)]) queryClient.invalidateQueries({ queryKey });
  }

  // The baseline's devices are passed along so that a ticked device that is not connected now is
  // still found. A missing selection counts as no devices.
  const settingsIn = ({ profileName, associatedDevicesSelect = [] }: ProfileValues): ProfileSettings => ({
    name: profileName,
    devices: tickedDevices(associatedDevicesSelect, clients, profile?.devices ?? []),
  });

  // After a failed save the service may hold other settings than were read, so the form counts as edited from then on.
  const wasEdited = useRef(false);
  const isChanged = (settings: ProfileSettings) => wasEdited.current || isEdited(settings, profile);

  /** Answers the address of the page that follows. */
  async function write(values: ProfileValues) {
    const settings = settingsIn(values);
    if (!profileId) {
      // The new id is needed for the address of the page that adds a schedule; an answer without
      // one leads to the list instead.
      const createdId = (await createWirelessProfile({ customerId, items: [settings] })).data.ids.at(0);
      return createdId ? profileAddress(ids, createdId, "add-schedule") : list;
    }
    // `isChanged` answers true once the ref is true, so this assignment never takes it back to
    // false. It stands before the requests so that the mark is already set if one of them fails.
    wasEdited.current = isChanged(settings);
    // What was not touched here, a colleague may have changed since.
    const [{ name, devices } = settings] = wasEdited.current ? [] : await readProfiles(customerId, profileId);
    // For an edited form the array above is empty, so the default `settings` is sent. An untouched
    // form sends the name and devices just read, or its own if that read finds no profile.
    await updateWirelessProfile({ customerId, items: [{ name, devices, wirelessProfileId: profileId }] });
    // Comes after the profile write, so a failure here leaves the profile already updated.
    await saveScheduleSwitches(profileId, schedules.currentData?.items ?? [], values);
    return list;
  }

  // A failed write skips the refresh and the navigation, so the user stays on the form with the
  // values entered.
  async function save(values: ProfileValues) {
    try {
      const next = await storedProfiles(customerId).write(() => write(values));
      refresh();
      enqueueSuccessSnackbar("The profile has been saved.");
      returnTo(next);
    } catch (failure) {
      const reason = "An error occurred while trying to save the profile. Please try again.";
      alert("Cannot Save Profile", withLostAnswer(reason, failure), {
        closeButtonContent: "Ok",
        closeButtonId: "saveProfileError__closeButton",
      });
    }
  }

  async function remove(wirelessProfileId: string) {
    const isWanted = await confirm("Delete Profile?", `Are you sure you want to delete ${profile?.name || "this profile"}?`, {
      confirmButtonId: "deleteProfile__confirmButton",
      closeButtonId: "deleteProfile__closeButton",
      closeButtonContent: "Cancel",
    });
    if (!isWanted) return;
    // The refresh is chained inside `send`, so it runs only once the delete has gone through.
    const isDeleted = await deletion.run({
      send: () =>
        storedProfiles(customerId)
          .write(() => deleteWirelessProfile(wirelessProfileId))
          .then(refresh),
      success: "The profile has been deleted.",
      failure: (failure) => failureText(failure, "Unable to delete profile, please try again"),
    });
    if (isDeleted) returnTo(list);
    else goBack();
  }

  /** Of an existing profile's form. */
  function hasChanges(values: Record<string, unknown>) {
    // A switch without a form value yet falls back to the schedule's own state and so counts as
    // unmoved; an undefined `isEnabled` counts as off.
    const isSwitched = (schedule: WirelessSchedule) =>
      Boolean(values[enabledField(schedule)] ?? schedule.isEnabled) !== Boolean(schedule.isEnabled);
    return isChanged(settingsIn(values as ProfileValues)) || Boolean(schedules.currentData?.items.some(isSwitched));
  }

  return {
    profile,
    /** A device that was taken out of a paused profile would stay without internet access. */
    isPaused: isPaused(stored?.status),
    clients,
    profiles,
    clientLists,
    schedules,
    isDeleting: deletion.isBusy,
    hasChanges,
    save,
    remove,
    goBack,
    leave: () => returnTo(list),
  };
}
