/*
 * Lays out the page header from breadcrumbs and account actions, side by side on a wide window and
 * stacked on a narrow one.
 */
import Container from "@mui/material/Container";
import Divider from "@mui/material/Divider";
import Paper from "@mui/material/Paper";
import type { Support } from "../Support";
import { TopBarActions } from "./TopBarActions";
import { TopBarBreadcrumbs } from "./TopBarBreadcrumbs";

/**
 * Stacking is reversed: the breadcrumbs come first in the markup but appear below the actions.
 * Operations staff get no breadcrumbs.
 */
export function TopBar({ support }: { support: Support }) {
  return (
    <Paper component="header" square sx={{ flexShrink: 0 }}>
      <Container
        maxWidth={false}
        sx={{ display: "flex", flexDirection: { xs: "column-reverse", lg: "row" }, alignItems: { lg: "center" }, columnGap: 4 }}
      >
        {!support.isOps && (
          <>
            <TopBarBreadcrumbs />
            <Divider sx={{ display: { lg: "none" }, mx: { xs: -2, sm: -3 } }} />
          </>
        )}
        <TopBarActions support={support} />
      </Container>
    </Paper>
  );
}
