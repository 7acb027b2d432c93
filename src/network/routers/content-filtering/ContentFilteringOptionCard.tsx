/*
 * Draws one filtering level as a selectable card, and the bulleted lists of category names that go
 * inside it. The card holds no state: the parent says whether it is selected and is told when it
 * gets chosen. The list also works outside a card, as the settings page uses it.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { type ReactNode, useId } from "react";
import { SelectCard } from "~/ui/fields/select-cards/SelectCard";

type Props = { title: string; description: string; isSelected: boolean; onSelect(): void; children?: ReactNode };

/** One level of filtering, in a `Grid` container. `children` are its `BlockedCategories`. */
export function ContentFilteringOptionCard({ title, description, isSelected, onSelect, children }: Props) {
  return (
    <SelectCard
      id={useId()}
      name="contentFilteringOption"
      title={title}
      checked={isSelected}
      onChange={onSelect}
      GridItemProps={{ size: 12 }}
    >
      {description}
      <Box sx={{ display: "flex", flexWrap: "wrap", columnGap: 6 }}>{children}</Box>
    </SelectCard>
  );
}

/**
 * Each name is also the React key of its item, so one list must not repeat a name. Without a
 * `group` the heading is left out.
 */
export function BlockedCategories({ group, names }: { group?: string; names: string[] }) {
  return (
    <Box sx={{ mt: 2 }}>
      {group && (
        <Typography variant="body2" color="textPrimary" sx={{ fontWeight: 500 }}>
          {group}
        </Typography>
      )}
      <Typography component="ul" variant="body2" sx={{ m: 0, pl: 3, listStyle: "disc" }}>
        {names.map((name) => (
          <li key={name}>{name}</li>
        ))}
      </Typography>
    </Box>
  );
}
