/*
 * Checks the rules for which access points may carry a network and which bands it may use, without
 * rendering the form. A factory builds an access point that nothing speaks against, and each row
 * overrides just the fields under test. Several rows combine two reasons to pin down which of them
 * is reported.
 */
import { expect, it } from "vitest";
import { type Band, buildRadioOptions, type FormAccessPoint } from "../networkBands";
import { buildNetworkDevices, getNetworkDeviceEligibility } from "./networkDevices";

/**
 * `fields` is spread last, so it wins over the defaults. An explicit `undefined` wins too, which
 * is how a row takes the radio template away.
 */
const accessPoint = (fields: object) =>
  ({
    ...{ deviceId: "ap", deviceFamily: "LA", cloudRadioTemplateId: "radio", connected: true, isSsidManagementCapable: true },
    ...{ metadata: {}, currentSettings: {}, ...fields },
  }) as FormAccessPoint;

const wifi7 = { metadata: { wireless: { wifi7: true } } };
/**
 * The mode psk2 excludes 11a on band5, but the radio runs 11ac, so this access point is compatible
 * as it stands. The row that stages 11a makes it incompatible, because pending radio settings are
 * merged over the current ones before the comparison.
 */
const legacyOnly = {
  metadata: {
    wireless: { securityModes: { privateSecurityModes: [{ requestValue: "psk2", unsupportedWirelessModes: { band5: ["11a"] } }] } },
  },
  currentSettingsBrvLa: { wireless_mode: { band5: "11ac" } },
};

// A row without `message` expects an eligible access point. Fullness is judged on the lowest
// chosen band: the row that is full on 5 GHz, and for guests on 2.4 GHz, passes because 2.4 GHz is
// the lowest and the network is not a guest one.
it.each<{ fields: object; actionType?: "edit"; bands?: Band[]; message?: string }>([
  { fields: { connected: false, hasMaxTotalSsids: true }, message: "Not connected" },
  { fields: { connected: false, isFirmwareUpdateAvailable: true }, actionType: "edit" },
  { fields: { hasMaxSsidsWithRadio24: true, isSsidManagementCapable: false }, message: "Max SSID limit reached" },
  { fields: { hasMaxSsidsWithRadio5: true, hasMaxGuestSsidsWithRadio24: true } },
  { fields: { hasMaxTotalSsids: true, wasSelected: true }, actionType: "edit" },
  { fields: { isSsidManagementCapable: false, isSupported: false }, message: "Model not supported" },
  { fields: { isSupported: false, supportedReason: "" }, message: "Firmware not supported" },
  { fields: { cloudRadioTemplateId: undefined, repeaterMode: true }, message: "Import required" },
  { fields: { cloudRadioTemplateId: undefined, isFirmwareUpdateAvailable: true }, message: "Firmware update required" },
  { fields: { isRemovable: false, isFirmwareUpdateAvailable: true }, actionType: "edit", message: "Cannot be removed" },
  { fields: legacyOnly },
  { fields: { ...legacyOnly, pendingSettingsBrvLa: { wireless_mode: { band5: "11a" } } }, message: "Incompatible with settings" },
  { fields: { ...wifi7, currentSettingsOrb: { bandSetting: "Dual" } }, bands: ["6GHz"], message: "Wi-Fi 7 not supported" },
  { fields: wifi7, bands: ["6GHz"] },
])("eligibility %#: $message", ({ fields, actionType, bands = ["5GHz", "2.4GHz"], message }) => {
  const choices = { formSelectedRadio: bands, formSelectedSecurityMode: "psk2", isGuestNetwork: false };
  const { errorMessage, forceChecked = false } = getNetworkDeviceEligibility({ ...choices, actionType, device: accessPoint(fields) });
  // An eligible answer carries no `forceChecked`, hence the default of false above. Of the reasons
  // in the table, "Cannot be removed" is the one that keeps the access point checked.
  expect([errorMessage, forceChecked]).toEqual([message, message === "Cannot be removed"]);
});

it("finds a controller's access point in the network's list whatever the case of its address", () => {
  // All three share one `deviceId`, so the result can come from the addresses alone. Upper and
  // lower case differ in both directions between this list and the network's.
  const devices = ["aa:01", "AA:02", "AA:03"].map((macAddress) => accessPoint({ deviceFamily: "ORB", macAddress }));
  const ssidDetails = { mac: ["AA:01", "aa:02"] };
  const found = buildNetworkDevices({ cloudSsidTemplateId: "skylane-network-1", devices, isGuestNetwork: false, ssidDetails });
  expect(found.map(({ selected }) => selected)).toEqual([true, true, false]);
});

const on24 = { currentSettingsAx: { interface: "2.4GHz" } };

// `open` lists the bands that stay selectable, in the order in which the options come. A band the
// network already uses needs no further place, whether its settings are current or only staged.
it.each([
  { name: "6 GHz needs a model that runs it", fields: {}, open: ["2.4GHz", "5GHz"] },
  { name: "a full band is closed", fields: { ...wifi7, hasMaxSsidsWithRadio5: true }, open: ["2.4GHz", "6GHz"] },
  { name: "a new network needs a free place", fields: { hasMaxTotalSsids: true }, open: [] },
  {
    name: "a network keeps the band it is on",
    fields: { hasMaxTotalSsids: true, hasMaxSsidsWithRadio24: true, hasMaxSsidsWithRadio5: true },
    ssidDetails: on24,
    open: ["2.4GHz"],
  },
  {
    name: "also one that is only staged",
    fields: { hasMaxSsidsWithRadio24: true },
    ssidDetails: { pendingSettingsLa: { private_network: { band24: [{}] } } },
    open: ["2.4GHz", "5GHz"],
  },
  {
    name: "an edited guest network needs a guest's place",
    fields: { hasMaxGuestSsidsWithRadio5: true },
    ssidDetails: on24,
    isGuest: true,
    open: ["2.4GHz"],
  },
])("bands: $name", ({ fields, ssidDetails = {}, isGuest = false, open }) => {
  // The one access point is both checked and a carrier, so its limits count against the bands.
  const checkedDevices = [accessPoint(fields)];
  const options = buildRadioOptions({ checkedDevices, carriers: checkedDevices, isGuestNetwork: isGuest, ssidDetails });
  expect(options.filter(({ disabled }) => !disabled).map(({ value }) => value)).toEqual(open);
});
