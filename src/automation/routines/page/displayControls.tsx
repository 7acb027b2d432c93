/*
 * Draws the controls that show a value and send nothing: text, address, icon and a notice for
 * kinds that aren't supported. They share one layout, a small caption with the content below it.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { isWebAddress } from "~/device-page/widgets/widgetContent";
import { ExternalLink } from "~/ui/text/ExternalLink";
import type { RoutineControl } from "../routine";

const ICON_SIZE = { width: 32, height: 32 };

const labelled = (label: string, content: ReactNode) => (
  <>
    <Typography component="div" variant="caption" color="textSecondary">
      {label}
    </Typography>
    {content}
  </>
);

export function TextControl({ label, value }: RoutineControl) {
  return labelled(label, <Typography sx={{ overflowWrap: "anywhere" }}>{String(value ?? "")}</Typography>);
}

export function UrlControl({ label, value }: RoutineControl) {
  const address = String(value ?? "");
  // An address that fails the check is shown as plain text, so it can't be followed.
  return labelled(
    label,
    <Typography noWrap>{isWebAddress(address) ? <ExternalLink href={address}>{address}</ExternalLink> : address}</Typography>,
  );
}

/**
 * Without a value a grey box of the same size takes the icon's place, which keeps the layout
 * steady.
 */
export function IconControl({ label, value }: RoutineControl) {
  return labelled(
    label,
    value ? <img alt="icon" src={String(value)} {...ICON_SIZE} /> : <Box sx={{ ...ICON_SIZE, bgcolor: "grey.400" }} />,
  );
}

export function UnknownControl({ label, type }: RoutineControl) {
  return labelled(label, <Typography color="textSecondary">Unsupported control: {type}</Typography>);
}
