/*
 * Draws the port cards of an older switch, grouped into downlinks, uplinks and WAN ports. Two
 * widgets read the data, one for switches without PoE and one that joins the ports with their PoE
 * settings, and both hand the port configuration to a shared frame component. That component sorts
 * the ports into the groups and builds each card from common inputs, inputs by place in the group,
 * and the port's own fields. Ports and PoE settings come from separate reads, so either can fail
 * without the other.
 */
import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import { useQueryClient } from "@tanstack/react-query";
import type { ReactElement } from "react";
import { useDeviceWidgetDetails } from "~/device-page/record/useDeviceWidgetDetails";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isOnline } from "~/services/devices/ConnectionState";
import { isFailedRead } from "~/services/failure";
import { usePolledRead } from "~/services/usePolledSources";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { DeviceModulesTable } from "../ports/DeviceModulesTable";
import type { NetworkPort, PortConfig } from "../ports/NetworkPort";
import { toPortRows } from "../ports/portRows";
import { olderSwitchSpeed, poeSwitchSpeed } from "../ports/speedTexts";
import { usePoeSettings } from "../ports/usePoeSettings";
import { PortCard } from "./PortCard";
import { cardFields, type PortCardProps, portsWhere } from "./PortCardProps";
import { PortControls } from "./PortControls";

/**
 * Both intervals go to the polled read of the widget without PoE; the PoE widget reads through
 * useDeviceWidgetDetails and takes neither.
 */
const POLL_SECONDS = 15;
const SECOND_READ_SECONDS = 7;

type FramesProps = {
  widget: WidgetProps;
  config: PortConfig;
  /** What a card gets beyond its place; the fields of its port win over these. */
  inputs(port: NetworkPort): Partial<PortCardProps>;
  downlinkInputs?(index: number): Partial<PortCardProps>;
  /** Stands in for the downlinks while `isWaiting`. */
  wait?: ReactElement;
  isWaiting: boolean;
  showCastlineButton?: boolean;
};

function SwitchFrames({ widget, config, inputs, downlinkInputs, wait, isWaiting, showCastlineButton }: FramesProps) {
  const { deviceId, deviceDetails, match } = widget;
  const connected = isOnline(deviceDetails.connectionState);

  // Within a card the later spread wins: common inputs, then those by place, then the port's own
  // fields. `number` starts as the place inside the group, counted from 1, while `ownInputs` is
  // asked by the index from 0.
  const cards = (type: string, ports: ReturnType<typeof portsWhere>, ownInputs?: FramesProps["downlinkInputs"]) =>
    ports.map(({ port, infoNumber }, index) => (
      <PortCard
        key={`${type}-${infoNumber - 1}`}
        showInfo
        {...{ type, deviceId, infoNumber }}
        connected={deviceDetails.connected}
        url={match.url}
        number={index + 1}
        {...inputs(port)}
        {...ownInputs?.(index)}
        {...cardFields(port)}
      />
    ));
  const downlinks = portsWhere(config.lanPorts, ({ isSfp }) => !isSfp);
  const uplinks = portsWhere(config.lanPorts, ({ isSfp }) => isSfp);
  const wans = portsWhere(config.wanPorts);

  // `isWaiting` holds back just the downlinks, whose frame is drawn even without ports. The other
  // two frames appear once their lists have an entry.
  return (
    <>
      <PortControls title="Downlink Port Controls" connected={connected} showCastlineButton={showCastlineButton}>
        {isWaiting ? wait : cards("lan", downlinks, downlinkInputs)}
      </PortControls>
      {uplinks.length > 0 && (
        <PortControls title="Uplink Port Controls" connected={connected}>
          {cards("lan", uplinks)}
        </PortControls>
      )}
      {wans.length > 0 && (
        <PortControls title="WAN Port Controls" connected={connected}>
          {cards("wan", wans)}
        </PortControls>
      )}
    </>
  );
}

/** The cards of an older switch without PoE. */
export function SwitchPortCards(widget: WidgetProps) {
  // The read yields a list that Object.assign folds into one configuration: `[{ lanPorts }, {
  // wanPorts }]` becomes an object with both. The merge is shallow, so a later `lanPorts` replaces
  // an earlier one instead of adding to it.
  const read = usePolledRead<PortConfig>(widget.widgetData.sources, { deviceId: widget.deviceId }, POLL_SECONDS, SECOND_READ_SECONDS);
  return (
    <Stack spacing={2}>
      <SwitchFrames
        widget={widget}
        config={Object.assign({}, ...(read.currentData ?? []))}
        inputs={(port) => ({ speed: olderSwitchSpeed(port) })}
        isWaiting={!read.currentData}
        wait={<WaitOrFailure read={read} text="The ports could not be read." wait={<LinearProgress aria-label="Loading" />} />}
      />
    </Stack>
  );
}

/** The cards of an older switch with PoE. */
export function PoeSwitchPortCards(widget: WidgetProps) {
  const { deviceId, deviceDetails, widgetData } = widget;
  const ports = useDeviceWidgetDetails<PortConfig>(deviceId, widgetData);
  const { poeRead, poeValues, isLoadingPoePorts, updatePoePort } = usePoeSettings(deviceId);
  const queryClient = useQueryClient();
  const { enqueueErrorSnackbar } = useSnackbar();
  const isLoading = ports.isLoading || isLoadingPoePorts;
  const lacksPoe = isFailedRead(poeRead);

  function updateConfigs() {
    // Without throwOnError a failed refetch would be swallowed and the catch below would not run.
    // Promise.all rejects once, so several failures give one message.
    const refresh = (path: string) => queryClient.invalidateQueries({ queryKey: [path, deviceId] }, { throwOnError: true });
    Promise.all((widgetData.sources ?? []).map(refresh)).catch(() => enqueueErrorSnackbar("Unable to refresh data, please try again."));
  }

  // PoE settings belong to a downlink by their place in the list, whatever their number.
  function poeInputs(index: number) {
    const entry = poeValues[index];
    // An entry is used even when `lacksPoe` is set. It alone brings updatePoePort, which
    // usePortPower needs to switch a port that is not `is3PP`.
    if (entry) return { maxPowerAllocation: entry.maxPowerAllocation, poePower: entry.powerConsumption, updatePoePort };
    // After a failed read the card gets no PoE inputs at all; when the read has not failed but
    // holds no entry at this place, it gets blank ones.
    return lacksPoe ? {} : { maxPowerAllocation: "", poePower: 0 };
  }

  // A failed port read blocks the cards only while no `lanPorts` are held; ports already read stay
  // on screen. Downlinks take `connected` from the connection state, which overrides the value
  // that SwitchFrames passes first.
  return (
    <Stack spacing={2}>
      {lacksPoe && <WaitOrFailure read={poeRead} text="The PoE settings could not be read." />}
      <DeviceModulesTable modulePorts={toPortRows(ports.data.lanPorts, "LAN").filter(({ isModule }) => isModule)} />
      <SwitchFrames
        widget={widget}
        config={ports.data}
        inputs={(port) => ({ speed: poeSwitchSpeed(port), updateConfigs })}
        downlinkInputs={(index) => ({ connected: isOnline(deviceDetails.connectionState), ...poeInputs(index) })}
        wait={ports.isError ? <ReadFailure text="The ports could not be read." onReload={ports.reload} /> : undefined}
        isWaiting={isLoading || (ports.isError && !ports.data.lanPorts)}
        showCastlineButton={deviceDetails.isCastlineCapable && !isLoading}
      />
    </Stack>
  );
}
