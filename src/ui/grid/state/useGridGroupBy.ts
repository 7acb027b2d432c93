import { useLastingChoice } from "./useGridStorage";

/** The id of the chosen "View By" option; nothing until the user has chosen. */
export function useGridGroupBy(storageKey: string) {
  const [groupBy, setGroupBy] = useLastingChoice<string>("gridGroupBy", storageKey);
  const handleGroupByChange: (optionId: string) => void = setGroupBy;
  return { groupBy, handleGroupByChange };
}
