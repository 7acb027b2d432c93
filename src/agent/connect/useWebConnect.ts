import { use, useEffect, useEffectEvent, useState } from "react";
import { useNavigate, useParams } from "react-router";
import { LocationContext } from "~/locations/LocationContext";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { DevicesActions } from "~/services/facades/DevicesActions";
import { openWhenKnown } from "~/services/phone/openWhenKnown";
import { deviceAddress } from "~/services/session/addresses";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useDeviceListDataAll } from "../settings/useDeviceListDataAll";
import { useProSettings } from "../settings/useProSettings";
import { useGetSiteRadiosQuery } from "./siteRadios.slice";

export type Offer = { protocol: string; port: number | string; proxyDeviceId?: string };

export const offerKey = ({ protocol, port }: Offer) => `${protocol}-${port}`;

export function groupOf({ protocol }: Offer) {
  if (protocol === "HTTP" || protocol === "HTTPS") return "web";
  return protocol === "SSH" || protocol === "TELNET" ? "commandLine" : "application";
}

/** Chosen once, when both the settings and the list of agents have answered. */
function useAgent(locationId: string | undefined) {
  const [agentId, setAgentId] = useState("");
  const settings = useProSettings(locationId);
  const agents = useDeviceListDataAll({ locationId, filter: "type:*HUB" });
  const hasAnswers = Boolean(settings.data && agents.data);
  const offered = hasAnswers && (settings.data?.deviceDiscovery?.deviceId || agents.data?.items.at(0)?.deviceId);
  if (offered && !agentId) setAgentId(offered);
  return {
    agentId,
    hasNoAgent: !agentId && (hasAnswers || !locationId),
    agentReads: [settings, agents].map(({ data, error, isFetching, refetch }) => ({ currentData: data, error, isFetching, refetch })),
  };
}

/** Answers the read that decides whether the warning is due. */
export function useSiteLevelWarning({ deviceId, type }: DeviceFacts, goBack: () => void) {
  const { locationId = "" } = useParams();
  const { locationData } = use(LocationContext);
  const { open } = useDialog();
  const radios = useGetSiteRadiosQuery({ locationId }, { ...ON_OPENING, skip: !locationData?.isSsidManagementEnabled || type !== "WAP" });
  const isDue = Boolean(radios.currentData?.items.some((radio) => radio.deviceId === deviceId));

  const warn = useEffectEvent(async () => {
    const answer = open({
      variant: "confirm",
      color: "warning",
      titleContent: "Warning",
      content:
        "This device is being maintained at a site level. Any changes made within the local user interface of this device will be overwritten by cloud management.",
      confirmButtonContent: "Confirm",
      confirmButtonId: "siteSettingsOverride_confirmButton",
      closeButtonContent: "Cancel",
      closeButtonId: "siteSettingsOverride_cancelButton",
    });
    if (!(await isConfirmed(answer))) goBack();
  });

  useEffect(() => {
    if (!isDue) return;
    // Deferred, so that an effect that is undone at once opens nothing.
    const timer = setTimeout(() => warn());
    return () => clearTimeout(timer);
  }, [isDue]);

  return radios;
}

export function useWebConnect({ deviceId, lanAddress = "" }: DeviceFacts, goBack: () => void) {
  const { customerId, locationId } = useParams();
  const agent = useAgent(locationId);
  const [userName, setUserName] = useState("");
  const [link, setLink] = useState("");
  const [busyKeys, setBusyKeys] = useState<string[]>([]);
  const navigate = useNavigate();
  const isStillShown = useIsStillShown();
  const { open } = useDialog();

  function openTerminal({ protocol, port }: Offer) {
    const target = {
      type: protocol.toLowerCase(),
      ipAddress: lanAddress,
      port,
      ...(protocol === "SSH" && { username: userName || "root" }),
    };
    const query = Object.entries(target).map(([name, value]) => `${name}=${encodeURIComponent(value)}`);
    navigate(deviceAddress({ customerId, locationId, deviceId: agent.agentId }, `pro-tools?${query.join("&")}`));
  }

  async function tellFailure() {
    if (!isStillShown()) return;
    const alert = {
      titleContent: "Cannot Connect",
      content: "An error occurred while trying to connect. Please try again.",
      closeButtonContent: "Ok",
      closeButtonId: "webConnect__closeButton",
    };
    await isConfirmed(open({ variant: "alert", color: "danger", ...alert }));
    goBack();
  }

  async function connect(offer: Offer) {
    if (groupOf(offer) === "commandLine") return openTerminal(offer);
    if (!deviceId) return;
    setBusyKeys((keys) => [...keys, offerKey(offer)]);
    const address = DevicesActions.webconnect<{ url?: string }>({
      targetDeviceId: deviceId,
      proxyDeviceId: offer.proxyDeviceId || undefined,
      protocol: offer.protocol,
      port: Number.parseInt(String(offer.port), 10),
      user: userName || undefined,
    }).then(({ data }) => data.url?.replace(/^raw:\/\//i, ""));

    try {
      if (groupOf(offer) === "web") await openWhenKnown(address);
      else setLink((await address) || link);
    } catch {
      tellFailure();
    }
    setBusyKeys((keys) => keys.filter((key) => key !== offerKey(offer)));
  }

  return { ...agent, userName, setUserName, link, busyKeys, connect };
}
