import GraphicEq from "@mui/icons-material/GraphicEq";
import Alert from "@mui/material/Alert";
import Box from "@mui/material/Box";
import Card from "@mui/material/Card";
import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { InfoItem } from "~/ui/text/InfoItem";
import { TextLink } from "~/ui/text/TextLink";
import { KeysteadIcon } from "../KeysteadIcon";
import { isOrrin } from "../projectTypes";

/** The width of a card that shares its row from the large breakpoint on. */
export const HALF = { xs: 12, lg: 6 };

/** A card's actions are inset for text buttons; one with a border needs this to stand in line with the text above it. */
export const BORDERED_ACTION = { m: "8px" };

export const PROJECT_DESCRIPTION = "Manage primary controller and configure project settings.";

/** It takes no room of its own, so that a poll does not move the cards. */
export function RefreshProgress({ isShown }: { isShown: boolean }) {
  return isShown && <LinearProgress aria-label="Loading" sx={{ height: 4, top: -6, mb: "-4px" }} />;
}

export function CardFrame({ id, children }: { id?: string; children: ReactNode }) {
  return (
    <Card id={id} data-testid={id} variant="outlined" sx={{ display: "flex", flexDirection: "column", gap: 3, height: "100%", p: 3 }}>
      {children}
    </Card>
  );
}

export function ControlRow({ children }: { children: ReactNode }) {
  return (
    <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", gap: 1 }}>
      {children}
    </Stack>
  );
}

type HeadingProps = {
  /** Followed by "title" and "description" for their ids. */
  idPrefix?: string;
  logo?: ReactNode;
  title: string;
  afterTitle?: ReactNode;
  description?: string;
  /** The controls at the right. */
  children?: ReactNode;
};

export function CardHeading({ idPrefix, logo, title, afterTitle, description, children }: HeadingProps) {
  return (
    <Stack direction="row" sx={{ alignItems: "flex-start", justifyContent: "space-between", flexWrap: "wrap", gap: 2 }}>
      <Stack direction="row" sx={{ flex: "1 1 240px", alignItems: "center", gap: 3 }}>
        {logo}
        <div>
          <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
            <Typography id={idPrefix && `${idPrefix}title`} component="h2" variant="subtitle1">
              {title}
            </Typography>
            {afterTitle}
          </Stack>
          {description && (
            <Typography id={idPrefix && `${idPrefix}description`} variant="body2" color="textSecondary">
              {description}
            </Typography>
          )}
        </div>
      </Stack>
      {children && <ControlRow>{children}</ControlRow>}
    </Stack>
  );
}

type FieldsProps = { columns?: Record<string, number>; gap?: Record<string, number>; children: ReactNode };

/** Without `columns`, as many in a line as the card has room for. */
export function Fields({ columns, gap, children }: FieldsProps) {
  const counted =
    columns && Object.fromEntries(Object.entries(columns).map(([width, count]) => [width, `repeat(${count}, minmax(0, 1fr))`]));
  const gridTemplateColumns = counted ?? "repeat(auto-fill, minmax(min(190px, 45%), 1fr))";
  return <Box sx={{ display: "grid", gridTemplateColumns, gap: gap ?? 3 }}>{children}</Box>;
}

export function Field({ id, label, children }: { id?: string; label: string; children?: ReactNode }) {
  return (
    <Box id={id} sx={{ minWidth: 0 }}>
      <InfoItem title={label} value={children} />
    </Box>
  );
}

/** A value that leads somewhere; plain text while it has no address. */
export function FieldLink({ to, children }: { to: string; children?: string }) {
  if (!to || !children) return children;
  return (
    <TextLink to={to} noWrap sx={{ display: "block", width: "fit-content", maxWidth: "100%", textDecoration: "none" }}>
      {children}
    </TextLink>
  );
}

export function BrandLogo({ projectType }: { projectType?: string }) {
  const Logo = isOrrin(projectType) ? GraphicEq : KeysteadIcon;
  return <Logo fontSize="large" color="action" />;
}

export function ManagedElsewhereAlert() {
  return (
    <Alert severity="info" variant="outlined">
      This system is being managed by another Professional Integrator. For help in resolving this issue, please call Tech Support.
    </Alert>
  );
}
