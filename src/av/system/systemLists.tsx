/*
 * Renders the contents of the three list cards: receivers outside walls, transmitters, and walls
 * with their receivers. Each list first tells a read without data from an empty answer, then turns
 * its items into rows whose keys match the entries in the page's form. A receiver belongs either
 * to the free list or to a numbered wall, and both places build its row in the same way. The
 * cached query data is shared with the rest of the page, so sorting is done on copies.
 */
import Stack from "@mui/material/Stack";
import type { UseQueryResult } from "@tanstack/react-query";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { Placeholder } from "~/ui/page/Placeholder";
import { InfoItem } from "~/ui/text/InfoItem";
import { type CastlineReceiver, type CastlineTransmitter, type CastlineVideoWall, isInWall } from "../controller/castlineRecords";
import { NoUnitsFound, NoVideoWalls, NoWallReceivers } from "../controller/placeholders";
import { useCastlineAddresses } from "../controller/useCastlineSystem";
import { DEFAULT_SIDE } from "../video-walls/wallCells";
import { CastlineGroupRow } from "./CastlineGroupRow";
import { isInAnyWall, isNumbered, receiverRow, transmitterRow, wallRow } from "./systemValues";
import { UnitRow } from "./UnitRow";

/**
 * Null or undefined data means that nothing could be read, while an empty array is a valid answer
 * with its own placeholder.
 */
type ListRead<Item> = UseQueryResult<Item[] | null>;

/** Stands for a read that has ended with nothing to show. */
export function Unread({ read, text }: { read: UseQueryResult; text: string }) {
  return <ReadFailure text={text} isReloading={read.isFetching} onReload={read.refetch} />;
}

type ReceiversProps = { controllerId: string; receivers: ListRead<CastlineReceiver>; walls: ListRead<CastlineVideoWall> };

export function CastlineReceiversList({ controllerId, receivers, walls }: ReceiversProps) {
  if (!receivers.data) return <Unread read={receivers} text="The receivers could not be read." />;
  if (receivers.data.length === 0) return <NoUnitsFound title="No Receivers Found" />;

  // While the walls are unread no receiver counts as being in one, so all of them are shown here.
  // The filter also makes a new array, which the sort below may reorder without touching the
  // cached one.
  const free = receivers.data.filter((receiver) => !isInAnyWall(walls.data, receiver));
  if (free.length === 0) {
    return <Placeholder id="" title="No Available Receivers" description="All existing receivers are associated with a video wall" />;
  }
  // The endpoint ID settles equal indexes, which are allowed for 0, so rows keep their places from
  // one poll to the next.
  return free
    .sort((a, b) => a.index - b.index || a.endpointId - b.endpointId)
    .map((receiver) => <ReceiverRow key={receiver.endpointId} controllerId={controllerId} receiver={receiver} nameLabel="Output Name" />);
}

/**
 * The row's form key comes from the endpoint ID, wherever the receiver is shown. Showing it in two
 * places would tie two sets of fields to one entry.
 */
function ReceiverRow({ receiver, ...props }: { controllerId: string; receiver: CastlineReceiver; nameLabel: string }) {
  return <UnitRow {...props} group={receiver} row={receiverRow(receiver)} choices={receiver.supportedTx ?? []} />;
}

type TransmittersProps = { controllerId: string; transmitters: ListRead<CastlineTransmitter>; onViewSnapshot(videoTxId?: number): void };

export function CastlineTransmittersList({ controllerId, transmitters, onViewSnapshot }: TransmittersProps) {
  if (!transmitters.data) return <Unread read={transmitters} text="The transmitters could not be read." />;
  if (transmitters.data.length === 0) return <NoUnitsFound title="No Transmitters Found" />;

  // Copies before sorting, because this is the query's own array. A transmitter that isn't of type
  // "Video" gets no snapshot handler.
  return transmitters.data
    .toSorted((a, b) => a.index - b.index || a.groupId - b.groupId)
    .map((transmitter) => (
      <UnitRow
        key={transmitter.groupId}
        controllerId={controllerId}
        group={transmitter}
        row={transmitterRow(transmitter)}
        nameLabel="Input Name"
        onViewSnapshot={transmitter.type === "Video" ? () => onViewSnapshot(transmitter.videoEndpointId) : undefined}
      />
    ));
}

export function CastlineVideoWallsList({ controllerId, receivers, walls }: ReceiversProps) {
  // A hook, so it has to run before the early returns.
  const addresses = useCastlineAddresses();
  if (!walls.data) return <Unread read={walls} text="The video walls could not be read." />;

  function receiversOf(wall: CastlineVideoWall) {
    // The wall's list may hold empty places: [0, 0] counts as no receivers. This is checked first,
    // so an empty wall doesn't report a failed receivers read that has no bearing on it.
    if (!wall.associations.group_rx?.some(Boolean)) return <NoWallReceivers />;
    if (!receivers.data) return <Unread read={receivers} text="The receivers could not be read." />;
    return receivers.data
      .filter((receiver) => isInWall(wall, receiver))
      .map((receiver) => (
        <ReceiverRow key={receiver.endpointId} controllerId={controllerId} receiver={receiver} nameLabel="Receiver Name" />
      ));
  }

  if (walls.data.length === 0) return <NoVideoWalls />;
  return walls.data.map((wall) => {
    const { name = "", width = DEFAULT_SIDE, height = DEFAULT_SIDE } = wall.settings;
    const layout = <InfoItem title="Layout" value={`${width}x${height}`} />;
    // A wall without an ID can have neither a form entry nor an edit address, so its name and
    // layout are shown as plain text. The name serves as its key.
    if (!isNumbered(wall)) {
      return (
        <Stack
          key={name}
          role="group"
          aria-label={name}
          direction="row"
          sx={{ gap: 3, py: 2.5, "* + &": { borderTop: 1, borderColor: "divider" } }}
        >
          <InfoItem title="Video Wall Name" value={name} />
          {layout}
        </Stack>
      );
    }
    return (
      <CastlineGroupRow
        key={wall.id}
        row={wallRow(wall)}
        nameLabel="Video Wall Name"
        choices={wall.supportedTx ?? []}
        information={layout}
        editAddress={addresses.wall(wall.id)}
        collapseTitle={`${name} Receivers`}
      >
        {receiversOf(wall)}
      </CastlineGroupRow>
    );
  });
}
