/*
 * Turns typed text into quick filter values after a short pause and shows values set elsewhere as
 * text. Parser and formatter are a pair: parsing formatted values should give the same values
 * back, or the field may rewrite itself.
 */
import { useEffect, useRef, useState } from "react";
import { isSameData } from "~/services/isSameData";
import { sxList } from "~/ui/theme/sxList";
import { useGrid } from "../GridContext";
import { SearchField, type SearchFieldProps } from "./SearchField";

type Props = SearchFieldProps & {
  debounceMs?: number;
  quickFilterParser?(text: string): string[];
  quickFilterFormatter?(values: string[]): string;
};

export function GridToolbarQuickFilter({
  debounceMs = 150,
  quickFilterParser = (text) => text.split(" ").filter(Boolean),
  quickFilterFormatter = (values) => values.join(" "),
  fullWidth = false,
  sx,
  ...field
}: Props) {
  const { api, filterModel } = useGrid();
  const values = filterModel.quickFilterValues ?? [];
  const [text, setText] = useState(() => quickFilterFormatter(values));

  // The field follows a search that is set from outside, but never rewrites what is being typed.
  const [known, setKnown] = useState(values);
  // Typing "foo " sends ["foo"], which the text already parses to, so the trailing space stays.
  // Values set from outside to ["bar"] differ and replace the text.
  if (!isSameData(known, values)) {
    setKnown(values);
    if (!isSameData(quickFilterParser(text), values)) setText(quickFilterFormatter(values));
  }

  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // A search still waiting when the field goes away is dropped.
  useEffect(() => () => clearTimeout(timer.current), []);

  // Each key restarts the wait, so a quick word is sent once; an emptied field doesn't wait for
  // debounceMs.
  function type(typed: string) {
    setText(typed);
    clearTimeout(timer.current);
    timer.current = setTimeout(() => api.setQuickFilterValues(quickFilterParser(typed)), typed ? debounceMs : 0);
  }

  return <SearchField {...field} fullWidth={fullWidth} sx={sxList(!fullWidth && { width: 240 }, sx)} text={text} onChange={type} />;
}

/**
 * Gives ["a b", "c"] for "a b, c,": spaces inside a piece stay, and empty pieces go.
 */
const splitAtCommas = (text: string) =>
  text
    .split(",")
    .map((piece) => piece.trim())
    .filter(Boolean);

/**
 * For a screen's own toolbar: commas part the search values, so that one may hold spaces.
 * @unlinked No toolbar places it.
 */
export function ToolbarSearch() {
  return (
    <GridToolbarQuickFilter
      id="searchDevices__input"
      fullWidth
      debounceMs={200}
      inputProps={{ data_test_id: "datagrid-search-input" }}
      quickFilterParser={splitAtCommas}
      quickFilterFormatter={(values) => values.join(", ")}
    />
  );
}
