/*
 * Gathers the sources and mixes that a table cell can offer, and draws the select for them. Inside
 * the select a choice is a text such as "mix-17"; on the way out it is turned back into the
 * numeric id that callers store.
 */
import { useAurixMixes } from "../mixes/useAurixMixes";
import { SettingSelect } from "../SettingControls";
import { aurixNoSelectionSource } from "../sources/source";
import { useGetAurixSourcesV1Query } from "../sources/sources.slice";

/** A source and a mix may share an id, so each choice has a `value` of its own. */
export type SourceChoice = { value: string; id: number; label: string };

export const toChoice = (kind: string, { id, name }: { id: number; name: string }): SourceChoice => ({
  value: `${kind}-${id}`,
  id,
  label: name,
});

export function useSourceChoices(deviceId: string) {
  const sourcesRead = useGetAurixSourcesV1Query({ deviceId });
  const { read, dropdownMixesData } = useAurixMixes({ deviceId });
  // Until the sources are read only mixes are listed, so callers also get the reads to wait for.
  const sources = sourcesRead.currentData?.sources ?? [];
  return {
    reads: [sourcesRead, read],
    choices: [...sources.map((source) => toChoice("source", source)), ...dropdownMixesData.map((mix) => toChoice("mix", mix))],
  };
}

/** Shown where nothing is selected, also by a list that does not offer it. */
const hiddenNone = { ...toChoice("none", aurixNoSelectionSource), hidden: true };

type Props = { name: string; choices: SourceChoice[]; source: number; tabIndex: number; onChange(source: number): void };

export function SourceSelect({ name, choices, source, tabIndex, onChange }: Props) {
  // Added only if the list has no entry with that id, so "none" never appears twice.
  const options = choices.some(({ id }) => id === hiddenNone.id) ? choices : [...choices, hiddenNone];

  function choose(chosen: string) {
    // Looked up in the offered choices, not in the options, so the hidden entry can't be written.
    const choice = choices.find(({ value }) => value === chosen);
    if (choice) onChange(choice.id);
  }

  return (
    <SettingSelect
      fullWidth
      native
      size="small"
      options={options}
      value={options.find(({ id }) => id === source)?.value}
      onChange={choose}
      slotProps={{ htmlInput: { "aria-label": `Source of ${name}`, tabIndex } }}
    />
  );
}
