/*
 * Shows the ports on the LAN or WAN side of a router in one of two looks, chosen by a feature
 * flag. Each look reads the port configuration in its own way, and both turn the answer into card
 * props through cardInputs. Until there is data, WaitOrFailure takes the place of the cards.
 */
import CircularProgress from "@mui/material/CircularProgress";
import LinearProgress from "@mui/material/LinearProgress";
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isOnline } from "~/services/devices/ConnectionState";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { usePolledRead } from "~/services/usePolledSources";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import type { PortConfig } from "../ports/NetworkPort";
import { useGetNetworkingPortconfigV1Query } from "../ports/ports.slice";
import { lanSpeed, wanSpeed } from "../ports/speedTexts";
import { PortCard } from "./PortCard";
import { cardFields, type PortCardProps } from "./PortCardProps";
import { PortControls, PortsTitle } from "./PortControls";
import { WANPortControlsList } from "./WANPortControlsList";

type Props = WidgetProps & { type: "lan" | "wan" };

/**
 * Both times apply to the older look alone; the newer one takes its timing from devicePolling.
 */
const POLL_SECONDS = 15;
const SECOND_READ_SECONDS = 2;

const sides = {
  lan: { speedText: lanSpeed, title: "LAN Port Controls", failure: "Failed to load LAN port data" },
  wan: { speedText: wanSpeed, title: "WAN Port Controls", failure: "Failed to load WAN port data" },
} as const;

/**
 * A side missing from the configuration gives no cards. The port's fields are spread last, so they
 * win over a shared one of the same name. The speed text is made from the whole port, because
 * cardFields drops setSpeed and actualSpeed.
 */
function cardInputs({ lanPorts = [], wanPorts = [] }: PortConfig, { type, deviceId, deviceDetails, match }: Props) {
  const { speedText } = sides[type];
  const shared = { type, deviceId, connected: deviceDetails.connected, url: match.url, isRouterPort: true, showInfo: true };
  return { lan: lanPorts, wan: wanPorts }[type].map(
    (port, index): PortCardProps => ({ ...shared, number: index + 1, speed: speedText(port), ...cardFields(port) }),
  );
}

/** The ports on one side of a router. */
export function RouterPortControls(props: Props) {
  // Two components, since each look calls a query hook of its own and hooks may not be called
  // conditionally. Only the look on screen reads.
  const [isNewer] = useSplitTreatment(FeatureFlag.newDeviceDetails);
  return isNewer ? <NewerPorts {...props} /> : <OlderPorts {...props} />;
}

function NewerPorts(props: Props) {
  const { type, deviceId, deviceDetails, widgetData } = props;
  // Unlike data, currentData is undefined until the first answer for a new deviceId arrives, so
  // the ports of the previous device are not shown under this one.
  const read = useGetNetworkingPortconfigV1Query({ deviceId }, devicePolling);
  const { connectionState } = deviceDetails;
  // The small spinner marks a repeated read while the cards stay; the first read is left to
  // WaitOrFailure.
  return (
    <ConfigurationToggle
      connectionState={connectionState}
      title={<PortsTitle title={widgetData.title || sides[type].title} connected={isOnline(connectionState)} />}
      action={read.currentData && read.isFetching && <CircularProgress aria-label="Loading" size={20} />}
    >
      {read.currentData ? (
        <WANPortControlsList ports={cardInputs(read.currentData, props)} />
      ) : (
        <WaitOrFailure read={read} text={sides[type].failure} />
      )}
    </ConfigurationToggle>
  );
}

function OlderPorts(props: Props) {
  const { type, deviceId, deviceDetails, widgetData } = props;
  // Only the first source is handed over, so the configuration is the first entry of the answer.
  const read = usePolledRead<PortConfig>(widgetData.sources?.slice(0, 1), { deviceId }, POLL_SECONDS, SECOND_READ_SECONDS);
  const config = read.currentData?.[0];
  const wait = type === "lan" ? <LinearProgress aria-label="Loading" /> : undefined;
  // The mapped cards arrive as an array, which PortControls lays out as a grid; WaitOrFailure
  // arrives as a single element and is drawn alone.
  return (
    <PortControls title={sides[type].title} connected={isOnline(deviceDetails.connectionState)}>
      {config ? (
        cardInputs(config, props).map((port) => <PortCard key={port.number} {...port} />)
      ) : (
        <WaitOrFailure read={read} text={sides[type].failure} wait={wait} />
      )}
    </PortControls>
  );
}
