/*
 * Lists the named children in a sidebar and draws the chosen one beside it. It builds a
 * `ZintraElement` from the raw child instead of using the drawn `children`, because the chosen
 * position has to travel down as `index`. Controls below use that index to pick their entry of a
 * list.
 */
import Grid from "@mui/material/Grid";
import List from "@mui/material/List";
import ListItemButton from "@mui/material/ListItemButton";
import { useState } from "react";
import { readableScope, useStaticData } from "../engine/dataHooks";
import type { RouteData } from "../engine/routeData";
import { createZintraComponent, type ZintraElementProps } from "../engine/ZintraComponentRecord";
import { useZintraContext } from "../engine/ZintraContext";
import { ZintraElement } from "../engine/ZintraElement";

function SidebarNav({ originalChildren, parent }: ZintraElementProps) {
  const { logger } = useZintraContext();
  const { get } = useStaticData();
  const [selected, setSelected] = useState(0);
  if (!originalChildren) {
    logger.error("SidebarNav: Missing `children`");
    return null;
  }

  // Positions are taken before nameless children drop out. With names First, none, Third, the
  // entries hold positions 0 and 2, so Third still selects `originalChildren[2]`.
  const entries = originalChildren.map(readableScope).flatMap((scope, position) => {
    const name = scope && get<RouteData>(scope)?.name;
    if (!name) logger.error("SidebarNav: Missing `name` in options");
    return name ? [{ name, position }] : [];
  });
  // The path is also the key below, so another choice mounts a fresh element and local state such
  // as a typed draft is lost.
  const path = `${parent?.path ? `${parent.path}/` : ""}children[${selected}]`;

  return (
    <Grid container spacing={4}>
      <Grid size={{ xs: 12, md: 3 }}>
        <List component="nav" aria-label="sidebar navigation" disablePadding>
          {entries.map(({ name, position }) => (
            <ListItemButton key={position} selected={position === selected} onClick={() => setSelected(position)}>
              {name}
            </ListItemButton>
          ))}
        </List>
      </Grid>
      <Grid size={{ xs: 12, md: 9 }}>
        <ZintraElement key={path} element={originalChildren[selected]} parent={parent} index={selected} path={path} />
      </Grid>
    </Grid>
  );
}

export default createZintraComponent({ name: "SidebarNav", component: SidebarNav });
