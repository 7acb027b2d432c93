/*
 * Draws the breadcrumb trail of the top bar from the current address. The path, the names held in
 * BreadcrumbContext and the window's width go into buildTrail, and the crumbs that come back
 * become links, or a select where a crumb carries sibling options. The select's code is loaded
 * separately, and each select has its own Suspense so that the links beside it stay while it
 * arrives.
 */
import ChevronRight from "@mui/icons-material/ChevronRight";
import Breadcrumbs from "@mui/material/Breadcrumbs";
import { styled } from "@mui/material/styles";
import { Suspense, use } from "react";
import { Link, useLocation } from "react-router";
import { BreadcrumbContext } from "~/ui/breadcrumbs/BreadcrumbContext";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { buildTrail } from "./trail";

const CrumbSelect = lazyScreen(() => import("./CrumbSelect"), "CrumbSelect");

/**
 * Long names end in an ellipsis only because the list may not wrap and its items have a minWidth
 * of 0. Without either, a long trail would wrap or push past the bar.
 */
const Trail = styled(Breadcrumbs)(({ theme }) => ({
  flexGrow: 1,
  minWidth: 0,
  color: theme.palette.link.topbar,
  fontSize: "0.875rem",
  "& ol": { flexWrap: "nowrap", minHeight: 40 },
  "& .MuiBreadcrumbs-li": { minWidth: 0 },
  "& .MuiBreadcrumbs-separator": { margin: "0 4px", color: "inherit" },
  "& a": {
    display: "block",
    padding: "8px 0",
    overflow: "hidden",
    color: "inherit",
    fontWeight: 500,
    textOverflow: "ellipsis",
    whiteSpace: "nowrap",
    "&:hover": { color: theme.palette.text.primary, textDecoration: "underline" },
  },
  [theme.breakpoints.down("md")]: { "& .MuiBreadcrumbs-li:last-child": { flexGrow: 1 } },
}));

export function TopBarBreadcrumbs() {
  const { pathname } = useLocation();
  const [isNarrow] = useIsBelowMd();
  const isPhone = useIsBelow("sm");
  // isNarrow comes after the spread so that the measured width wins over a field of the same name.
  const crumbs = buildTrail(pathname, { ...use(BreadcrumbContext), isNarrow });

  return (
    // The key folds a trail that was opened: on a deeper page its names would be cut to a letter or two.
    <Trail key={crumbs.length} aria-label="Breadcrumbs" maxItems={isPhone ? 2 : 6} separator={<ChevronRight fontSize="small" />}>
      {crumbs.map((crumb) =>
        "options" in crumb ? (
          <Suspense key={crumb.position}>
            <CrumbSelect value={crumb.value} options={crumb.options} />
          </Suspense>
        ) : (
          <Link key={crumb.position} to={crumb.to}>
            {crumb.label}
          </Link>
        ),
      )}
    </Trail>
  );
}
