import Box from "@mui/material/Box";
import Card from "@mui/material/Card";
import Grid from "@mui/material/Grid";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";

type Props = {
  title: string;
  /** The folders under src/ui in which the samples' components lie. */
  folders?: string;
  action?: ReactNode;
  children: ReactNode;
};

export function Section({ title, folders, action, children }: Props) {
  return (
    <Card component="section" variant="outlined" aria-label={title} sx={{ p: 3, overflow: "visible", bgcolor: "background.default" }}>
      <Stack direction="row" sx={{ flexWrap: "wrap", alignItems: "center", justifyContent: "space-between", columnGap: 2, mb: 3 }}>
        <Typography variant="h3" component="h2">
          {title}
        </Typography>
        {folders && <CodeName>{folders}</CodeName>}
        {action}
      </Stack>
      <Stack sx={{ gap: 3 }}>{children}</Stack>
    </Card>
  );
}

/** Components under the names to search for. */
export function Sample({ of, children }: { of: string; children: ReactNode }) {
  return (
    <Stack sx={{ gap: 3 }}>
      <CodeName>{of}</CodeName>
      {children}
    </Stack>
  );
}

export function Row({ children }: { children: ReactNode }) {
  return <Box sx={{ display: "flex", flexWrap: "wrap", alignItems: "center", gap: 2 }}>{children}</Box>;
}

/** Stands in for the window, around what fills or scrolls in its parent. */
export function Pane({ height, children }: { height?: number; children: ReactNode }) {
  return (
    <Box sx={{ position: "relative", isolation: "isolate", height, overflow: "auto", border: "1px dashed", borderColor: "divider" }}>
      {children}
    </Box>
  );
}

/** Two half-width columns, and `children` at full width below them. */
export function Columns({ left, right, children }: { left: ReactNode; right: ReactNode; children?: ReactNode }) {
  return (
    <Grid container spacing={3}>
      <Grid size={{ xs: 12, md: 6 }}>
        <Stack spacing={3}>{left}</Stack>
      </Grid>
      <Grid size={{ xs: 12, md: 6 }}>
        <Stack spacing={3}>{right}</Stack>
      </Grid>
      {children && (
        <Grid size={12}>
          <Stack spacing={3}>{children}</Stack>
        </Grid>
      )}
    </Grid>
  );
}

export function CodeName({ children }: { children: ReactNode }) {
  return (
    <Typography component="code" variant="caption" color="textSecondary" sx={{ fontFamily: "monospace", textTransform: "none" }}>
      {children}
    </Typography>
  );
}
