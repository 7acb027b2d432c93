/*
 * A titled switch for settings cards, with room for a text below the title and an info icon beside
 * the switch. It holds no state: the position comes from `value`, and a click only passes the
 * wanted position to `onChange`.
 */
import InfoOutlined from "@mui/icons-material/InfoOutlined";
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { Explanation } from "~/ui/text/Explanation";

type Props = {
  title: string;
  /** Stands below the title. */
  children?: ReactNode;
  /** The tooltip of an info icon. */
  hint?: string;
  /**
   * Undefined, as for a field that the record lacks, shows as off.
   */
  value: boolean | undefined;
  onChange(isOn: boolean): void;
  disabled?: boolean;
  "data-testid"?: string;
};

/** A switch with its texts, inside a card. */
export function SwitchLine({ title, children, hint, value = false, onChange, ...control }: Props) {
  return (
    <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
      <Box sx={{ flex: 1, minWidth: 0 }}>
        <Typography>{title}</Typography>
        <Typography component="div" variant="body2" color="textSecondary">
          {children}
        </Typography>
      </Box>
      {hint && <Hint>{hint}</Hint>}
      <Switch {...control} checked={value} onChange={(_event, isOn) => onChange(isOn)} slotProps={{ input: { "aria-label": title } }} />
    </Stack>
  );
}

/**
 * The icon takes keyboard focus and carries its own role and name, because the icon library hides
 * its icons from screen readers by default.
 */
export function Hint({ children }: { children: ReactNode }) {
  return (
    <Explanation describeChild title={children} placement="left">
      <InfoOutlined color="action" fontSize="small" tabIndex={0} role="img" aria-hidden={false} aria-label="More information" />
    </Explanation>
  );
}
