/*
 * Lays out the rows of a settings page: headed sections, switches with a title and description,
 * and rows that lead on to something else. Both kinds of switch row share one line layout and tie
 * label, switch and description together through the row's id. One kind is a form field that the
 * surrounding form holds by name, the other is controlled by its caller.
 */
import ChevronRightIcon from "@mui/icons-material/ChevronRight";
import Box from "@mui/material/Box";
import ButtonBase from "@mui/material/ButtonBase";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { Link } from "react-router";
import { FormField } from "~/ui/form/FormField";

export function SettingsSection({ heading, children }: { heading: string; children: ReactNode }) {
  return (
    <Stack component="section" spacing={2}>
      <Typography variant="h4" component="h2">
        {heading}
      </Typography>
      {children}
    </Stack>
  );
}

type RowProps = { id: string; title: string; description?: string };

/**
 * Used for the text's own id and for the switch's aria-describedby, so the two can't drift apart.
 * With a description, the id "a" gives "a_description"; without one the result is undefined and
 * the attribute is left out.
 */
const descriptionId = (id: string, description?: string) => description && `${id}_description`;

/**
 * The child has to carry the same id as the row, or a click on the title won't reach it. Title and
 * switch fill the first grid line, and the description wraps below the title.
 */
function SwitchLine({ id, title, description, children }: RowProps & { children: ReactNode }) {
  return (
    <Box sx={{ display: "grid", gridTemplateColumns: "1fr auto", alignItems: "center", columnGap: 3 }}>
      <Typography component="label" htmlFor={id} sx={{ fontWeight: 500 }}>
        {title}
      </Typography>
      {children}
      {description && (
        <Typography id={descriptionId(id, description)} variant="body2" color="textSecondary">
          {description}
        </Typography>
      )}
    </Box>
  );
}

export function SettingsSwitchRow({ name, onValueChange, ...row }: RowProps & { name: string; onValueChange?: (isOn: boolean) => void }) {
  return (
    <SwitchLine {...row}>
      <FormField
        type="switch"
        id={row.id}
        name={name}
        onValueChange={onValueChange}
        slotProps={{ input: { "aria-describedby": descriptionId(row.id, row.description) } }}
      />
    </SwitchLine>
  );
}

type TwoFactorProps = { isEnabled: boolean; disabled?: boolean; description?: string; onToggle: () => void };

/** No form field: the switch shows what the service holds, and moves only when the steps behind it have succeeded. */
export function TwoFactorToggleRow({ isEnabled, disabled, description, onToggle }: TwoFactorProps) {
  const id = "qa_user_settings_two_factor_auth_toggle";
  // The aria-label takes precedence over the visible title as the name that assistive technology
  // announces.
  const input = { role: "switch", "aria-label": "Toggle Two-Factor Authentication", "aria-describedby": descriptionId(id, description) };
  return (
    <SwitchLine id={id} title="Enable Two-Factor Authentication" description={description}>
      <Switch id={id} checked={isEnabled} disabled={disabled} onChange={onToggle} slotProps={{ input }} />
    </SwitchLine>
  );
}

/**
 * A row either navigates or runs a function, and the presence of linkTo decides which.
 */
type LinkRowProps = { id: string; title: string; icon: ReactNode } & ({ linkTo: string } | { onClick: () => void });

const linkLook = {
  justifyContent: "flex-start",
  gap: 2,
  p: 2,
  borderRadius: 1,
  color: "text.secondary",
  "&:hover": { bgcolor: "action.hover" },
  "&.Mui-focusVisible": { bgcolor: "action.focus" },
};

export function SettingsLinkRow({ id, title, icon, ...target }: LinkRowProps) {
  // With linkTo the button is rendered as a router link, otherwise as a plain button with its
  // onClick. If a caller gave both, linkTo would win and onClick would be dropped.
  return (
    <ButtonBase id={id} sx={linkLook} {...("linkTo" in target ? { component: Link, to: target.linkTo } : target)}>
      {icon}
      <Typography component="span" sx={{ fontWeight: 500 }}>
        {title}
      </Typography>
      <ChevronRightIcon sx={{ ml: "auto" }} />
    </ButtonBase>
  );
}
