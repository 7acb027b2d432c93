/*
 * Puts a menu of statuses above its child widgets and shares the chosen group with them through a
 * context. The options are read from the path in the descriptor's first source. The choice lives
 * in this component's state and starts at "All".
 */
import Stack from "@mui/material/Stack";
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { apiClient } from "~/services/apiClient";
import { Filter, FilterOption } from "~/ui/menus/Filter";
import { WidgetFilterContext, type WidgetProps } from "../WidgetProps";

type StatusOption = { displayName: string; displayGroup: string[] };

/**
 * Serves as the first choice and also as the whole menu when there is no path, while the options
 * load, after a failed read and when the reply names no filter.
 */
const ALL: StatusOption = { displayName: "All", displayGroup: ["*"] };

/**
 * Only a missing filter is replaced. An empty list in the reply stays empty.
 */
async function readOptions(path: string, deviceId: string) {
  const { data } = await apiClient.get<{ metadata?: { deviceStatus?: { filter?: StatusOption[] } } }>(path, { params: { deviceId } });
  return data.metadata?.deviceStatus?.filter ?? [ALL];
}

/** A status menu over the widgets below it, which learn the choice from `WidgetFilterContext`. */
export default function FilterWidget({ deviceId, widgetData, children }: WidgetProps) {
  // Without a source the path is empty, and `enabled` then keeps the query from running.
  const path = widgetData.sources?.at(0) ?? "";
  const [selected, setSelected] = useState(ALL);
  // The path is part of the key, so two filters of one device with different sources do not share
  // options. A failed read is not tried again and leaves the menu at "All".
  const { data: options = [ALL] } = useQuery({
    queryKey: ["widgetFilter", deviceId, path],
    queryFn: () => readOptions(path, deviceId),
    enabled: Boolean(path),
    retry: false,
    refetchOnWindowFocus: false,
  });

  return (
    <WidgetFilterContext value={selected.displayGroup}>
      <Stack sx={{ gap: 2 }}>
        <Filter<string[]>
          defaultSelection={ALL.displayName}
          onChange={({ filter, value = "" }) => setSelected(filter ? { displayName: value, displayGroup: filter } : ALL)}
        >
          {options.map(({ displayName, displayGroup }) => (
            <FilterOption key={displayName} id={`${displayName}Filter__menuItem`} label={displayName} value={displayGroup} />
          ))}
        </Filter>
        {children}
      </Stack>
    </WidgetFilterContext>
  );
}
