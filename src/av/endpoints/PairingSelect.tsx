import { useId } from "react";
import { takeTurn } from "~/services/requestOrder";
import { TextField } from "~/ui/form/TextField";
import { useCommand } from "~/ui/writes/useCommand";
import type { CastlineTxChoice } from "../controller/castlineRecords";

type Props = {
  /** Names the select for screen readers. */
  label: string;
  pairedTx?: number | null;
  choices: CastlineTxChoice[];
  disabled?: boolean;
  /** Sends the choice, then puts it into the cache that `pairedTx` comes from. Must reject when it fails. */
  onPair(txId: number): Promise<unknown>;
  success?: string;
  failure?: string;
};

/** Chooses the source of a receiver or a wall. The choice shows at once, and is taken back when the controller refuses it. */
export function PairingSelect({
  label,
  pairedTx,
  choices,
  disabled,
  onPair,
  success = "Receiver source updated",
  failure = "Receiver source update failed",
}: Props) {
  const { run, underWay } = useCommand<number>();
  // Of two quick choices, the later must be the last to arrive.
  const turns = useId();
  const pair = (txId: number) => run({ asked: txId, send: () => takeTurn(turns, () => onPair(txId)), success, failure });

  return (
    <TextField
      select
      native={false}
      disabled={disabled}
      value={underWay.at(-1) ?? pairedTx ?? 0}
      options={[{ value: 0, label: <em>None</em> }, ...choices.map(({ id, name }) => ({ value: id, label: name }))]}
      sx={{ textAlign: "left" }}
      slotProps={{ htmlInput: { "aria-label": label } }}
      onChange={({ target }) => pair(Number(target.value))}
    />
  );
}
