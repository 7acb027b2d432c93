/*
 * Builds the three lists of the info widget from the shared controller sources. Each list first
 * tells a missing read from an empty one, then maps its records to rows. Receivers go through
 * `ReceiverItem`, which adds the source select, and both receivers and transmitters end in
 * `GroupItem`, which applies the state filter and adds the reboot button. Walls use `CollapseItem`
 * directly and hold their receivers as the folded body. Changes go out through
 * `sources.pairReceiver` and `sources.pairWall`, and reboots through `onReboot`.
 */
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import { use } from "react";
import { WidgetFilterContext } from "~/device-page/WidgetProps";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Placeholder } from "~/ui/page/Placeholder";
import {
  type CastlineReceiver,
  type CastlineTransmitter,
  type CastlineVideoWall,
  isInWall,
  shownIndex,
} from "../controller/castlineRecords";
import { NoUnitsFound, NoVideoWalls, NoWallReceivers } from "../controller/placeholders";
import { useCastlineAddresses } from "../controller/useCastlineSystem";
import { PairingSelect } from "../endpoints/PairingSelect";
import { DEFAULT_SIDE, positionLabel } from "../video-walls/wallCells";
import { CollapseItem, type CollapseItemProps } from "./CollapseItem";
import type { ControllerSources } from "./useControllerSources";

type Group = CastlineReceiver | CastlineTransmitter;

export type RebootedUnit = Pick<Group, "deviceId" | "name">;

type ListProps = { sources: ControllerSources; onReboot(unit: RebootedUnit): void };

/** A unit that has never been reached takes no orders. One that is only "disconnected" does. */
const isInert = ({ state }: Group) => state === "unconnected";

const byIndex = (a: Group, b: Group) => a.index - b.index;

function Unreachable({ sources }: Pick<ListProps, "sources">) {
  return (
    <Placeholder id="" title="Unable to talk to the device" description="Make sure the device is connected to Velmora">
      <Button variant="text" loading={sources.isReloading} onClick={sources.reload}>
        Reload
      </Button>
    </Placeholder>
  );
}

/**
 * `group` supplies the name, status, link and reboot target, so callers pass only what differs
 * between the lists.
 */
type GroupItemProps = Pick<CollapseItemProps, "icon" | "iconDescription" | "vwallName" | "select" | "actions"> &
  Pick<ListProps, "onReboot"> & { group: Group };

/** Nothing for a group whose state the filter leaves out. */
function GroupItem({ group, actions, onReboot, ...itemProps }: GroupItemProps) {
  const shownStates = use(WidgetFilterContext);
  const addresses = useCastlineAddresses();
  // "*" lets every state through. The return stands after `useCastlineAddresses` because a hook
  // must run on each render, whether the row is filtered out or not.
  if (!shownStates.includes("*") && !shownStates.includes(group.state)) return null;

  // One flag shuts off both the row's link and its reboot button.
  const disabled = isInert(group);
  return (
    <CollapseItem
      {...itemProps}
      name={group.name}
      nameDescription={shownIndex(group.index)}
      status={group.state}
      statusDetails={group.description}
      disabled={disabled}
      linksTo={addresses.device(group.deviceId, "details")}
      linkState={{ type: group.type, unit: group.unit, id: group.endpointId }}
      actions={
        <>
          {actions}
          <IconButton aria-label={`Reboot ${group.name}`} disabled={disabled} onClick={() => onReboot(group)}>
            <FontIcon variant="reset" color={disabled ? "gray" : "primary"} />
          </IconButton>
        </>
      }
    />
  );
}

type ReceiverItemProps = ListProps &
  Pick<GroupItemProps, "icon" | "iconDescription" | "vwallName"> & { receiver: CastlineReceiver; vidwallTx?: number };

/**
 * Shared by the receivers' list and the walls' bodies. `vidwallTx` is passed on with the chosen
 * source, so that pairing can compare the two and set the receiver's wall mode.
 */
function ReceiverItem({ sources, receiver, vidwallTx, ...itemProps }: ReceiverItemProps) {
  // A receiver that reports no choices gets no select.
  const select = receiver.supportedTx && (
    <PairingSelect
      label={`Source of ${receiver.name}`}
      pairedTx={receiver.pairedTx}
      choices={receiver.supportedTx}
      disabled={isInert(receiver)}
      onPair={(txId) => sources.pairReceiver(receiver, txId, vidwallTx)}
    />
  );
  return <GroupItem {...itemProps} group={receiver} select={select} />;
}

export function ReceiverInfoList(props: ListProps) {
  const { receivers, vidWalls } = props.sources;
  // A missing list means that the read gave nothing, and offers a reload; an empty list is a valid
  // answer and gets its own message.
  if (!receivers) return <Unreachable sources={props.sources} />;
  if (receivers.length === 0) return <NoUnitsFound title="No Receivers Found" />;

  // `toSorted` returns a new array, so the list shared through `sources` keeps its order.
  return receivers.toSorted(byIndex).map((receiver) => {
    // Walls are optional here: if they could not be read, the receivers are still listed, only
    // without a wall's name and source.
    const wall = vidWalls?.find((one) => isInWall(one, receiver));
    return (
      <ReceiverItem
        key={receiver.endpointId}
        {...props}
        receiver={receiver}
        icon={receiver.type === "Audio" ? "speakers" : "television"}
        vwallName={wall?.settings.name}
        vidwallTx={wall?.associations.paired_tx}
      />
    );
  });
}

export function TransmitterInfoList({ sources, onReboot, onViewSnapshot }: ListProps & { onViewSnapshot(videoTxId?: number): void }) {
  if (!sources.transmitters) return <Unreachable sources={sources} />;
  if (sources.transmitters.length === 0) return <NoUnitsFound title="No Transmitters Found" />;

  return sources.transmitters.toSorted(byIndex).map((transmitter) => {
    const hasVideo = transmitter.type === "Video";
    // False for an audio transmitter, which React renders as nothing.
    const viewSnapshot = hasVideo && (
      <Button variant="text" size="small" disabled={isInert(transmitter)} onClick={() => onViewSnapshot(transmitter.videoEndpointId)}>
        view snapshot
      </Button>
    );
    return (
      <GroupItem
        key={transmitter.groupId}
        group={transmitter}
        icon={hasVideo ? "video" : "audio"}
        actions={viewSnapshot}
        onReboot={onReboot}
      />
    );
  });
}

export function VideoWallInfoList(props: ListProps) {
  const { sources } = props;
  const addresses = useCastlineAddresses();
  // A missing list counts as unreachable only together with `hasFailed`; otherwise it is taken as
  // having no walls.
  if (!sources.vidWalls && sources.hasFailed) return <Unreachable sources={sources} />;
  const walls = sources.vidWalls ?? [];

  if (walls.length === 0) return <NoVideoWalls />;
  return walls.map((wall) => {
    const { id, settings, associations, supportedTx = [] } = wall;
    // The empty default keeps the word "undefined" out of the labels built from the name.
    const { name = "", index } = settings;
    // Without an id a wall can be neither opened nor paired, so it becomes a disabled row with no
    // select and no body.
    if (id === undefined) return <CollapseItem key={name} disabled icon="viewport2x2" name={name} linksTo="" />;
    return (
      <CollapseItem
        key={id}
        icon="viewport2x2"
        name={name}
        nameDescription={shownIndex(index)}
        linksTo={addresses.wall(id)}
        linkState={{ id }}
        collapseTitle={`${name} receivers`}
        select={
          <PairingSelect
            label={`Source of ${name}`}
            pairedTx={associations.paired_tx}
            choices={supportedTx}
            success="Video Wall updated"
            failure="Vidwall update failed"
            onPair={(txId) => sources.pairWall(id, txId)}
          />
        }
      >
        <WallReceivers {...props} wall={wall} />
      </CollapseItem>
    );
  });
}

function WallReceivers({ wall: { settings, associations }, ...props }: ListProps & { wall: CastlineVideoWall }) {
  const { receivers } = props.sources;
  if (!receivers) return <Unreachable sources={props.sources} />;

  // `||` also replaces a width of 0, which would break the division and remainder below.
  const columns = settings.width || DEFAULT_SIDE;
  // The position is taken before cells without a known receiver are dropped, so a gap does not
  // shift the labels after it. With two columns, position 3 is row 1 and column 1, counted from 0,
  // which is labelled "b2".
  const placed = (associations.group_rx ?? []).flatMap((cell, position) => {
    const receiver = receivers.find(({ endpointId }) => endpointId === cell);
    return receiver ? [{ receiver, label: positionLabel(Math.floor(position / columns), position % columns) }] : [];
  });
  if (placed.length === 0) return <NoWallReceivers />;

  // A label belongs to one position of the wall, which makes it usable as the key. The wall's name
  // is noted on a row only while the wall has no source.
  return placed.map(({ receiver, label }) => (
    <ReceiverItem
      key={label}
      {...props}
      receiver={receiver}
      icon="television"
      iconDescription={label}
      vwallName={associations.paired_tx ? undefined : settings.name}
      vidwallTx={associations.paired_tx}
    />
  ));
}
