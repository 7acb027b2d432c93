/*
 * Draws an outlined card with a header, a description, free content and a bottom line for one
 * action. That line holds the caller's `action` or else a "Manage" link to `linkTo`; with neither
 * it stays empty.
 */
import Button from "@mui/material/Button";
import Card from "@mui/material/Card";
import CardActions from "@mui/material/CardActions";
import CardContent from "@mui/material/CardContent";
import CardHeader from "@mui/material/CardHeader";
import type { SxProps, Theme } from "@mui/material/styles";
import Typography, { type TypographyProps } from "@mui/material/Typography";
import type { ReactNode } from "react";
import { Link, type To } from "react-router";
import { sxList } from "../theme/sxList";

export type SettingsCardProps = {
  /** Also its test id. */
  id?: string;
  icon?: ReactNode;
  title: ReactNode;
  /**
   * Spread after the default variant, so a `variant` in here wins; the same holds for the
   * description's props and their color.
   */
  titleTypographyProps?: TypographyProps;
  description?: ReactNode;
  descriptionTypographyProps?: TypographyProps;
  /** Takes the place of the "Manage" link. */
  action?: ReactNode;
  /**
   * Used only if `action` is falsy, so an `action` of null or an empty string still brings up the
   * link.
   */
  linkTo?: To;
  /**
   * Concerns the "Manage" link alone; an `action` has to see to its own disabled state.
   */
  disabled?: boolean;
  sx?: SxProps<Theme>;
  children?: ReactNode;
};

export function SettingsCard({
  id,
  icon,
  title,
  titleTypographyProps,
  description,
  descriptionTypographyProps,
  action,
  linkTo,
  disabled = false,
  sx,
  children,
}: SettingsCardProps) {
  // The card fills the height of its parent and the content takes up the spare room, which keeps
  // the actions at the bottom edge however short the description is.
  return (
    <Card
      id={id}
      data-testid={id}
      variant="outlined"
      sx={[{ display: "flex", flexDirection: "column", width: "100%", height: "100%" }, ...sxList(sx)]}
    >
      <CardHeader avatar={icon} title={title} slotProps={{ title: { variant: "subtitle1", ...titleTypographyProps } }} />
      <CardContent sx={{ flexGrow: 1, display: "flex", flexDirection: "column", justifyContent: "space-between", gap: 2, py: 0 }}>
        <Typography component="div" variant="body2" color="textSecondary" {...descriptionTypographyProps}>
          {description}
        </Typography>
        {children}
      </CardContent>
      <CardActions>
        {action ||
          (linkTo && (
            <Button component={Link} to={linkTo} variant="text" disabled={disabled}>
              Manage
            </Button>
          ))}
      </CardActions>
    </Card>
  );
}
