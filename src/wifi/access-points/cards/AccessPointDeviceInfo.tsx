/*
 * Lists a device's model, addresses and room, and adds the toggles for families that have them.
 * The room and the toggles need settings with a template, so a device without one shows just the
 * first three values. During editing the links become plain text. The link to the device's own
 * page is built only from an address that passes a strict check.
 */
import Stack from "@mui/material/Stack";
import { ExternalLink } from "~/ui/text/ExternalLink";
import { TextLink } from "~/ui/text/TextLink";
import { ipv4Regex, portRegex } from "~/ui/validators/patterns";
import { isBrevikFamily } from "../../site/WirelessFamily";
import { type AccessPointItem, isOrb, modelOf } from "../AccessPointItem";
import { AccessPointToggles } from "./AccessPointToggles";
import { CaptionedValue } from "./ReadOnlyChannelRow";

/** The device's own web page. The address is the device's word, so nothing but an IP address and a port becomes a link. */
export function localPageUrl(item: AccessPointItem): string | undefined {
  // Splits at each colon: "a:b:c" gives a host, a port and one entry in `rest`, which is refused
  // below. A missing address becomes an empty host without a port.
  const [host, port, ...rest] = (item.lanAddress ?? "").split(":");
  // A port may be absent, but a trailing colon makes it an empty string, which is still put to the
  // pattern.
  const isAddress = ipv4Regex.test(host) && (port === undefined || portRegex.test(port)) && rest.length === 0;
  return isAddress ? `${isOrb(item) ? "https" : "http"}://${item.lanAddress}` : undefined;
}

type Props = {
  radioItem: AccessPointItem;
  /** Its place in the form, while it is edited. */
  radioNum?: number;
  /**
   * Turns the links into plain text and disables the toggles.
   */
  isUpdatingAccessPoints?: boolean;
};

export function AccessPointDeviceInfo({ radioItem, radioNum, isUpdatingAccessPoints = false }: Props) {
  const { lanAddress, roomName, currentSettings } = radioItem;
  // Is `false` during editing and undefined for an unusable address; both fall back to plain text.
  const pageUrl = !isUpdatingAccessPoints && localPageUrl(radioItem);
  return (
    <Stack data-testid="access-points-card-device-info" sx={{ flexShrink: 0, width: { md: 240 }, gap: 1 }}>
      <CaptionedValue caption="Model No.:">{modelOf(radioItem)}</CaptionedValue>
      <CaptionedValue caption="IP Address:">
        {pageUrl ? <ExternalLink href={pageUrl}>{lanAddress}</ExternalLink> : lanAddress}
      </CaptionedValue>
      <CaptionedValue caption="MAC Address:">{radioItem.macAddress}</CaptionedValue>
      {currentSettings.hasTemplate && (
        <CaptionedValue caption="Room:">
          {roomName && !isUpdatingAccessPoints ? (
            <TextLink to={radioItem.roomURL} variant="body2">
              {roomName}
            </TextLink>
          ) : (
            roomName
          )}
        </CaptionedValue>
      )}
      {currentSettings.hasTemplate && !isBrevikFamily(radioItem.deviceFamily) && (
        <AccessPointToggles radioItem={radioItem} radioNum={radioNum} disabled={isUpdatingAccessPoints} />
      )}
    </Stack>
  );
}
