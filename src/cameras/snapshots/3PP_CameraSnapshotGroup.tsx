/*
 * Draws a snapshot card for each "CameraSnapshotCard" component in the widget's content. Every
 * card gets a fetch function for its own internal path, which asks through the parent hub and
 * yields the picture's address. `useNewerLook` decides both the card to draw and the way the
 * request is sent.
 */
import Stack from "@mui/material/Stack";
import { DeviceWidgetCollapsible } from "~/device-page/cards/DeviceWidgetCollapsible";
import { useNewerLook } from "~/device-page/cards/useNewerLook";
import { componentsOf, textOf } from "~/device-page/protocols/protocolData";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { DevicesActions } from "~/services/facades/DevicesActions";
import { CameraSnapshotCard } from "./CameraSnapshotCard";
import { Snapshot } from "./Snapshot";
import { useLazyGetDevicesSnapshotV1Query } from "./snapshots.slice";

export default function CameraSnapshotGroup({ deviceDetails, widgetData }: WidgetProps) {
  const { connected, connectionState, macAddress, parentHubDeviceId } = deviceDetails;
  const isNewer = useNewerLook();
  const [getSnapshot] = useLazyGetDevicesSnapshotV1Query();
  const entries = componentsOf(widgetData.content, "CameraSnapshotCard");
  // Stands after the hooks, which React needs called in the same order on every render.
  if (entries.length === 0) return null;

  // Throws where there is no usable address; `useSnapshot` catches that and shows "failed". An
  // empty path is found on fetching, so its card is still drawn.
  async function fetchAddress(internalPath: string) {
    if (!internalPath) throw new Error("Path is required");
    const query = { deviceId: parentHubDeviceId, protocol: widgetData.protocol, internalPath, targetMac: macAddress };
    const { url } = isNewer ? await getSnapshot(query).unwrap() : (await DevicesActions.getSnapshot(query)).data;
    if (typeof url !== "string" || !url) throw new Error("Response from server incorrectly formatted");
    return url;
  }

  const SnapshotCard = isNewer ? CameraSnapshotCard : Snapshot;
  // Caption and path together form the key, so a card keeps its picture if entries move. If either
  // is empty, `position` is used.
  const cards = entries.map(({ position, props }) => {
    const caption = textOf(props.caption);
    const path = textOf(props.internalPath);
    return (
      <SnapshotCard
        key={caption && path ? caption + path : position}
        caption={caption}
        isConnected={Boolean(connected)}
        onFetchSnapshot={() => fetchAddress(path)}
      />
    );
  });
  if (!isNewer)
    return (
      <Stack className="CameraSnapshotGroup" sx={{ gap: 2 }}>
        {cards}
      </Stack>
    );

  const title = textOf(widgetData.title);
  // A single card without a title needs no frame around it, so border and padding go.
  return (
    <DeviceWidgetCollapsible title={title} connectionState={connectionState} sx={[entries.length === 1 && !title && { border: 0, p: 0 }]}>
      <Stack sx={{ gap: 4, width: "100%" }}>{cards}</Stack>
    </DeviceWidgetCollapsible>
  );
}
