/*
 * Renders the chosen options as a count or, with `expandTags`, as chips followed by the number of
 * those left out.
 */
import type { AutocompleteRenderValueGetItemProps } from "@mui/material/Autocomplete";
import Chip from "@mui/material/Chip";
import type { SxProps, Theme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import { hasOption, type SelectOption } from "./selection";

export interface TagSettings {
  /** Chips instead of a count. */
  expandTags?: boolean;
  /**
   * If undefined, `slice` keeps all. With five known options, a limit of 2 gives two chips and
   * "+3".
   */
  limitTags?: number;
  tagStyle?: SxProps<Theme>;
}

interface Props extends TagSettings {
  value: SelectOption[];
  options: SelectOption[];
  getItemProps: AutocompleteRenderValueGetItemProps<true>;
}

export function MultiSelectTags({ value, options, getItemProps, expandTags, limitTags, tagStyle }: Props) {
  if (!expandTags) {
    return (
      <Typography data-testid="0" component="span" noWrap sx={{ pl: 1 }}>
        {value.length} groups selected
      </Typography>
    );
  }

  // An entry whose id is not among the options gets no chip and is not part of the "+" number.
  const known = value.filter((option) => hasOption(options, option));
  const shown = known.slice(0, limitTags);
  return (
    <>
      {shown.map((option) => {
        // The index must be the place in `value`, not in `shown`: behind one unknown entry, the
        // first chip has index 1. `key` is taken out because React wants it passed directly, not
        // in a spread.
        const { key: _key, ...chipProps } = getItemProps({ index: value.indexOf(option) });
        return <Chip key={option.id} {...chipProps} size="small" label={option.label} sx={tagStyle} />;
      })}
      {known.length > shown.length && (
        <Typography component="span" variant="body2" sx={{ mx: 0.5 }}>
          +{known.length - shown.length}
        </Typography>
      )}
    </>
  );
}
