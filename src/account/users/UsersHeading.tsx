/*
 * Gives the users lists one shared title and description, with the caller's controls placed
 * inside.
 */
import type { ReactNode } from "react";
import { TabHeading } from "../TabHeading";

export function UsersHeading({ children }: { children: ReactNode }) {
  return (
    <TabHeading title="Users" description="Create, add, and edit users that have access to customers, locations, and devices.">
      {children}
    </TabHeading>
  );
}
