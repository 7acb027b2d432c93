/*
 * Wraps MoreMenu with the fixed ids that others rely on: DeviceHeader focuses the button by its
 * id, and the list is labelled by it.
 */
import type { ReactNode } from "react";
import { MoreMenu } from "~/ui/menus/MoreMenu";

export function DeviceMenuButton({ id, children }: { id: string; children: ReactNode }) {
  return (
    <MoreMenu
      id="device-menu-button"
      aria-label="more"
      menuProps={{ id }}
      listProps={{ id: "device-menu", "aria-labelledby": "device-menu-button" }}
    >
      {children}
    </MoreMenu>
  );
}
