import Box from "@mui/material/Box";
import { memo, useState } from "react";
import { useSteadyFunction } from "~/ui/grid/rows/useSteadyFunction";
import { NoResultsPlaceholder } from "~/ui/lists/NoResultsPlaceholder";
import { useFormEntry } from "../../older/fields/useFormEntry";
import { GroupSelectBar } from "./GroupSelectBar";
import { GroupSelectItem } from "./GroupSelectItem";
import { findItems, type GroupItem, type ItemValue } from "./groupItems";

interface Props {
  name?: string;
  /** Taken when they are first shown. Later only each one's `content` and `onChange` are. */
  items: GroupItem[];
  /** The items' plural noun. */
  displayName?: string;
  hasActionBar?: boolean;
  required?: boolean;
}

const SteadyItem = memo(GroupSelectItem);

const tileGrid = { display: "grid", gridTemplateColumns: "repeat(auto-fill, minmax(min(280px, 100%), 1fr))", gap: 2 };

const keyOf = (item: GroupItem) => item.key ?? item.value;

/** A searchable grid of check tiles for the older forms. */
export function GroupSelect({ name, items, displayName = "", hasActionBar = true, required = false }: Props) {
  const [first] = useState(items);
  const [tickedAtFirst] = useState<ReadonlySet<ItemValue>>(() => new Set(items.flatMap((item) => (item.selected ? item.value : []))));
  const [ticked, setTicked] = useState(tickedAtFirst);
  // Tiles are ordered by their ticks as of the last search, so that none jumps away from under the pointer.
  const [wasTicked, setWasTicked] = useState(ticked);
  const [search, setSearch] = useState("");
  const shown = findItems(first, search, wasTicked);
  const latest = new Map(items.map((item) => [keyOf(item), item]));

  const chosen = findItems(first, "", wasTicked).filter((item) => ticked.has(item.value) && (ticked === tickedAtFirst || !item.disabled));
  const value = useSameList(chosen.map((item) => item.value));
  useFormEntry(name, { value, isRequired: required, isComplete: ticked.size > 0 });

  function tick(changed: GroupItem[], isOn: boolean) {
    const next = new Set(ticked);
    for (const { value } of changed) isOn ? next.add(value) : next.delete(value);
    setTicked(next);
  }

  // Keeps its identity, so that one tick does not draw a thousand tiles anew.
  const toggleAt = useSteadyFunction((index: number) => {
    const item = shown[index];
    tick([item], !ticked.has(item.value));
    latest.get(keyOf(item))?.onChange?.(index);
  });

  function tickAllShown(isOn: boolean) {
    tick(shown, isOn);
    for (const item of shown) if (ticked.has(item.value) !== isOn) latest.get(keyOf(item))?.onChange?.();
  }

  function searchFor(text: string) {
    if (text === search) return;
    setSearch(text);
    setWasTicked(ticked);
  }

  return (
    <div>
      {hasActionBar && <GroupSelectBar displayName={displayName} onSearch={searchFor} onTickAll={tickAllShown} />}
      {shown.length === 0 && <NoResultsPlaceholder />}
      <Box role="group" aria-label={displayName || undefined} sx={tileGrid}>
        {shown.map((item, index) => (
          <SteadyItem
            key={keyOf(item)}
            name={name}
            index={index}
            content={(latest.get(keyOf(item)) ?? item).content}
            disabled={item.disabled}
            disabledContent={item.disabledContent}
            selected={ticked.has(item.value)}
            onChange={toggleAt}
          />
        ))}
      </Box>
    </div>
  );
}

/** Keeps a list's identity while its entries stay the same: the form redraws its fields at each new value. */
function useSameList<Entry>(list: Entry[]) {
  const [kept, setKept] = useState(list);
  if (kept.length !== list.length || kept.some((entry, index) => entry !== list[index])) setKept(list);
  return kept;
}
