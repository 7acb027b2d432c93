import Box from "@mui/material/Box";
import { memo, useState } from "react";
import { useSteadyFunction } from "~/ui/grid/rows/useSteadyFunction";
import { NoResultsPlaceholder } from "~/ui/lists/NoResultsPlaceholder";
import { useFormEntry } from "../../older/fields/useFormEntry";
import { GroupSelectBar } from "./GroupSelectBar";
import { GroupSelectItem } from "./GroupSelectItem";
import { currentTicks, findItems, followOwner, type GroupItem, isTicked, type Ticks } from "./groupItems";

interface Props {
  name?: string;
  /** May change at any time: what the user ticked or unticked stays, until the owner changes an item's `selected`. */
  items: GroupItem[];
  /** The items' plural noun. */
  displayName?: string;
  hasActionBar?: boolean;
  required?: boolean;
}

const SteadyItem = memo(GroupSelectItem);

const tileGrid = { display: "grid", gridTemplateColumns: "repeat(auto-fill, minmax(min(280px, 100%), 1fr))", gap: 2 };

/** A searchable grid of check tiles for the older forms. */
export function GroupSelect({ name, items, displayName = "", hasActionBar = true, required = false }: Props) {
  const [userTicks, setUserTicks] = useState<Ticks>(new Map());
  // Tiles are ordered by their ticks as of the last search, so that none jumps away from under the pointer.
  const [wasTicked, setWasTicked] = useState(() => currentTicks(items, userTicks));
  const [search, setSearch] = useState("");
  const followed = followOwner(userTicks, items);
  if (followed !== userTicks) setUserTicks(followed);
  const shown = findItems(items, search, wasTicked);

  const ticked = findItems(items, "", wasTicked).filter((item) => isTicked(item, userTicks));
  const isUntouched = userTicks.size === 0;
  const value = useSameList(ticked.filter((item) => isUntouched || !item.disabled).map((item) => item.value));
  useFormEntry(name, { value, isRequired: required, isComplete: ticked.length > 0 });

  function tick(changed: GroupItem[], isOn: boolean) {
    setUserTicks(new Map([...userTicks, ...changed.map(({ value, selected = false }) => [value, { isOn, selected }] as const)]));
  }

  // Keeps its identity, so that one tick does not draw a thousand tiles anew.
  const toggleAt = useSteadyFunction((index: number) => {
    const item = shown[index];
    tick([item], !isTicked(item, userTicks));
    item.onChange?.(index);
  });

  function tickAllShown(isOn: boolean) {
    tick(shown, isOn);
    for (const item of shown) if (isTicked(item, userTicks) !== isOn) item.onChange?.();
  }

  function searchFor(text: string) {
    if (text === search) return;
    setSearch(text);
    setWasTicked(currentTicks(items, userTicks));
  }

  return (
    <div>
      {hasActionBar && <GroupSelectBar displayName={displayName} onSearch={searchFor} onTickAll={tickAllShown} />}
      {shown.length === 0 && <NoResultsPlaceholder />}
      <Box role="group" aria-label={displayName || undefined} sx={tileGrid}>
        {shown.map((item, index) => (
          <SteadyItem
            key={item.key ?? item.value}
            name={name}
            index={index}
            content={item.content}
            disabled={item.disabled}
            disabledContent={item.disabledContent}
            selected={isTicked(item, userTicks)}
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
