/*
 * Shows a unit's pairing as a row and writes the one picked in it. The options come from the
 * controller's list of receivers, where the entry with the unit's `group_rx` id names the
 * transmitters it supports. A choice runs through `pair`, which sends the association to that same
 * endpoint.
 */
import { useQuery } from "@tanstack/react-query";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { receiversQuery } from "../controller/systemQueries";
import { updateEndpoint } from "../endpoints/group";
import { PairingSelect } from "../endpoints/PairingSelect";
import type { UnitWithEndpoints } from "../endpoints/useCastlineUnitEndpoints";
import { DetailsItem } from "./Details";

/** The row with which a receiver is given another source: one of those that the controller accepts for it. */
export function PairedTransmitter({ unit: { controllerDeviceId = "", group_rx } }: { unit: UnitWithEndpoints }) {
  const receivers = useQuery(receiversQuery(controllerDeviceId));
  // Stays undefined until the list has arrived, and also when it holds no entry for this output.
  // The select then gets an empty list; the failure row waits until the read is no longer pending.
  const choices = receivers.data?.find(({ endpointId }) => endpointId === group_rx?.id)?.supportedTx;

  async function pair(txId: number) {
    // The select is drawn without an output too, so this stops a choice before anything is sent.
    if (!group_rx) throw new Error("The unit has no output.");
    await updateEndpoint({
      type: "group_rx",
      deviceId: controllerDeviceId,
      endpointId: group_rx.id,
      associations: { paired_tx: txId },
    });
  }

  const select = (
    <PairingSelect label="Paired Transmitter" pairedTx={group_rx?.associations?.paired_tx} choices={choices ?? []} onPair={pair} />
  );
  return (
    <>
      <DetailsItem title="Paired Transmitter" value={select} initial />
      {!choices && !receivers.isPending && (
        <li>
          <ReadFailure text="The transmitters could not be read." isReloading={receivers.isFetching} onReload={receivers.refetch} />
        </li>
      )}
    </>
  );
}
