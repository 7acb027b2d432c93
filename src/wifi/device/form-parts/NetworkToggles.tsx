/*
 * Shows the on/off settings of one network as cards, each starting from the stored toggles and
 * registered under the name that toggleField gives it. Which cards appear depends on the radio, on
 * guest use and on what the device can do; a card that is left out submits no value.
 */
import { ToggleCard } from "~/ui/setting-rows/ToggleCard";
import { BROADCAST_HELP, ISOLATION_HELP } from "../networkForms";
import type { RadioChoice } from "../radios";
import { type NetworkToggle, type StoredNetwork, toggleField } from "./networkFields";

type Props = {
  start: StoredNetwork["toggles"];
  /** Without one there is neither Status nor Client Isolation. */
  radio?: RadioChoice;
  isGuest?: boolean;
  hasWiFi6?: boolean;
  canSetIsolation?: boolean;
  interfaceText?: string;
  disabled?: boolean;
};

export function NetworkToggles({ start, radio, isGuest, hasWiFi6, canSetIsolation, interfaceText, disabled }: Props) {
  const showsWifi6 = hasWiFi6 && !isGuest;
  // The band can come from either source: a form without a radio may still name its interface. On
  // 5 GHz the OFDM card is left out, as it concerns 802.11b/g clients.
  const isOn5GHz = radio === "radio_5" || interfaceText === "5GHZ";

  // The start value is part of the key, so a stored change from off to on turns "statusToggle-N"
  // into "statusToggle-Y" and React mounts a fresh card with the new default. A missing value and
  // false both give "N".
  function card(toggle: NetworkToggle, title: string, description?: string) {
    return (
      <ToggleCard
        key={`ConfigureWirelessNetworks-ToggleCard-${toggle}Toggle-${start[toggle] ? "Y" : "N"}`}
        name={toggleField(toggle)}
        defaultChecked={start[toggle]}
        {...{ title, description, disabled }}
      />
    );
  }

  return (
    <div>
      {radio && card("status", "Status", "Enable/disable the wireless network")}
      {card("broadcast", "Broadcast SSID", BROADCAST_HELP)}
      {showsWifi6 && card("fastRoaming", "Fast Roaming")}
      {radio && canSetIsolation && card("clientIsolation", "Client Isolation", ISOLATION_HELP)}
      {showsWifi6 &&
        card(
          "wifi6",
          "Wifi 6",
          "Disable this feature on select SSIDs to allow some legacy Wi-Fi 5 clients to interoperate with a Wi-Fi 6 AP. When disabled, Wi-Fi 6 clients connecting to this WLAN will not be able to use Wi-Fi 6 features such as OFDMA and Target Wake Time (TWT).",
        )}
      {showsWifi6 &&
        !isOn5GHz &&
        card("ofdm", "OFDM Only", "To support all legacy (802.11b/g) devices on selected SSIDs, this feature should be disabled.")}
    </div>
  );
}
