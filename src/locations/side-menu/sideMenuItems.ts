import type { ReactNode } from "react";
import { type LocationIds, locationAddress } from "~/services/session/addresses";

export type SideMenuListItem = {
  /** What follows the base route in the address. A child's id begins with its parent's and a slash. */
  id: string;
  name: string;
  /** Among its siblings, ascending. */
  order: number;
  content?: ReactNode;
  childItems?: SideMenuListItem[];
  /** It is listed under its parent only. */
  isChild?: boolean;
  isExpanded?: boolean;
};

export const inOrder = <Item extends { order: number }>(items: readonly Item[]) => items.toSorted((a, b) => a.order - b.order);

export const itemAddress = (ids: LocationIds, routeName: string, itemId: string) =>
  locationAddress(ids, `${routeName}/${itemId.split("/").map(encodeURIComponent).join("/")}`);
