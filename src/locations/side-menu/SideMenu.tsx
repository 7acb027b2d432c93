import Grid from "@mui/material/Grid";
import Stack from "@mui/material/Stack";
import { type ReactNode, useEffect } from "react";
import { Navigate, useLocation, useParams } from "react-router";
import { localJson } from "~/services/storage/useStorage";
import { useBreadcrumbChoices } from "~/ui/breadcrumbs/BreadcrumbContext";
import { FailsAlone } from "~/ui/feedback/FailsAlone";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { ScreenSuspense } from "~/ui/routing/ScreenSuspense";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { useLocationIds } from "../useLocationIds";
import { DraggableSideMenuList, type ReorderProps } from "./DraggableSideMenuList";
import { MobileGoToSelect } from "./MobileGoToSelect";
import { itemAddress, type SideMenuListItem } from "./sideMenuItems";

/** By base route, the route parameters that together name the chosen item. */
const itemParameters = { categories: ["categoryId", "subCategoryId"], "room-management": ["roomId"], "project-settings": [] };

type Props = ReorderProps & {
  baseRoute: keyof typeof itemParameters;
  /** The chosen item, where each has a route of its own and no parameter names it. */
  itemId?: string;
  /** Children too, each also in its parent's `childItems`. */
  listItems: SideMenuListItem[];
  /** The list's element id, and the key under which the last choice is stored. */
  menuListId: string;
  /** The items are being read again, so an address that names none of them may yet turn out right. */
  isRefreshing?: boolean;
  menuGridExtension?: ReactNode;
  /** The menu alone, without the chosen item's content beside it. */
  renderAsStack?: boolean;
};

/** The menu of a workspace tab whose pages are one or two levels down. An address that names no item leads to the last chosen one. */
export function SideMenu({
  baseRoute,
  itemId,
  listItems,
  menuListId,
  isRefreshing,
  menuGridExtension,
  renderAsStack,
  reorder,
  onDragEnd,
}: Props) {
  const params = useParams();
  const [isNarrow] = useIsBelowMd();
  const addressedId = itemId ?? itemParameters[baseRoute].flatMap((name) => params[name] || []).join("/");
  const selected = listItems.find(({ id }) => id === addressedId);
  const selectedId = selected?.id;

  useBreadcrumbChoices(baseRoute, listItems);
  useEffect(() => {
    if (selectedId) localJson.write(menuListId, selectedId);
  }, [menuListId, selectedId]);

  const isAstray = !selected && listItems.length > 0 && !(addressedId && isRefreshing);
  const list = { listItems, selected: selectedId, routeName: baseRoute };
  const dragging = { onDragEnd, reorder: reorder && baseRoute !== "room-management" };
  const menu = (
    <Stack direction={isNarrow ? "row" : "column"} sx={{ gap: 2 }}>
      {isAstray && <LeadToDefault baseRoute={baseRoute} listItems={listItems} menuListId={menuListId} />}
      {isNarrow ? <MobileGoToSelect {...list} /> : <DraggableSideMenuList id={menuListId} {...list} {...dragging} />}
      {menuGridExtension}
    </Stack>
  );

  if (renderAsStack) return menu;
  return (
    <Grid container spacing={4}>
      <Grid size={{ xs: 12, md: 4, lg: 3, xl: 2.25 }}>{menu}</Grid>
      <Grid size={{ xs: 12, md: 8, lg: 9, xl: 9.75 }}>
        <FailsAlone key={selectedId} text="This page could not be shown.">
          <ScreenSuspense fallback={<PageLoadingIndicator />}>{selected?.content}</ScreenSuspense>
        </FailsAlone>
      </Grid>
    </Grid>
  );
}

function LeadToDefault({ baseRoute, listItems, menuListId }: Pick<Props, "baseRoute" | "listItems" | "menuListId">) {
  const { state } = useLocation();
  const storedId = localJson.read<string>(menuListId);
  const { id } = listItems.find((item) => item.id === storedId) ?? listItems[0];
  return <Navigate replace to={itemAddress(useLocationIds(), baseRoute, id)} state={state} />;
}
