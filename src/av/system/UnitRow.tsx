import { useQuery } from "@tanstack/react-query";
import { InfoItem } from "~/ui/text/InfoItem";
import type { CastlineReceiver, CastlineTransmitter } from "../controller/castlineRecords";
import { castlineQueryOptions } from "../controller/systemQueries";
import { useCastlineAddresses } from "../controller/useCastlineSystem";
import { getCastlineUnit } from "../units/castlineUnit";
import { CastlineGroupRow, type GroupRowProps } from "./CastlineGroupRow";

// The rows of one unit come from lists that answer at different times; they share one read.
const UNIT_NAME_FRESH_MS = 60_000;

function UnitName({ controllerId, unitId }: { controllerId: string; unitId: number }) {
  const { data: unit, isError } = useQuery({
    ...castlineQueryOptions,
    queryKey: ["castlineUnitName", controllerId, unitId],
    queryFn: () => getCastlineUnit(controllerId, unitId),
    staleTime: UNIT_NAME_FRESH_MS,
  });
  return <InfoItem title="Unit" value={unit ? unit.settings?.name : isError ? "Error" : "…"} />;
}

type Props = Pick<GroupRowProps, "row" | "nameLabel" | "choices" | "onViewSnapshot"> & {
  controllerId: string;
  group: CastlineReceiver | CastlineTransmitter;
};

/** The row of an output or an input, with the unit that it belongs to. */
export function UnitRow({ controllerId, group, ...rowProps }: Props) {
  const information = (
    <>
      <InfoItem title="Model" value={group.model} />
      <UnitName controllerId={controllerId} unitId={group.unit} />
      <InfoItem title="Status" value={group.state} />
    </>
  );
  return (
    <CastlineGroupRow {...rowProps} information={information} editAddress={useCastlineAddresses().device(group.deviceId, "configure")} />
  );
}
