import { useQuery } from "@tanstack/react-query";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { castlineQueryOptions } from "../controller/systemQueries";
import { getGroupSources } from "../endpoints/available";
import { updateEndpoint } from "../endpoints/group";
import { PairingSelect } from "../endpoints/PairingSelect";
import type { UnitWithEndpoints } from "../endpoints/useCastlineUnitEndpoints";
import { DetailsItem } from "./Details";

/** The row with which a receiver is given another source. The controller refuses one that does not fit. */
export function PairedTransmitter({ unit: { controllerDeviceId = "", group_rx } }: { unit: UnitWithEndpoints }) {
  const sources = useQuery({
    ...castlineQueryOptions,
    queryKey: ["available groups to pair", controllerDeviceId],
    queryFn: () => getGroupSources(controllerDeviceId),
    enabled: Boolean(controllerDeviceId),
  });
  const choices = sources.data?.map(({ group, name = "" }) => ({ id: Number(group), name }));

  async function pair(txId: number) {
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
      {sources.isLoadingError && (
        <li>
          <ReadFailure text="The transmitters could not be read." isReloading={sources.isFetching} onReload={sources.refetch} />
        </li>
      )}
    </>
  );
}
