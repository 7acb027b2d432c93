/*
 * Holds whether the drawer is open and shares it through context, resetting it when the location
 * or width class changes.
 */
import { type ReactNode, useMemo, useState } from "react";
import { useMatch } from "react-router";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { NavigationDrawerContext } from "../NavigationDrawerContext";

/**
 * Page names that sit where the route expects a location: `/customers/7/users` yields "users" and
 * starts open, `/customers/7/12` starts closed.
 */
const CUSTOMER_PAGES = ["more-locations", "users", "unassigned-users"];

/** A location's workspace gets the drawer's room. What the user chooses holds until the location or the width class changes. */
export function NavigationDrawerProvider({ children }: { children: ReactNode }) {
  const [isMobile] = useIsBelowMd();
  const locationId = useMatch("/customers/:customerId/:locationId/*")?.params.locationId;
  const startsOpen = !isMobile && (!locationId || CUSTOMER_PAGES.includes(locationId));

  const [open, setOpen] = useState(startsOpen);
  const [chosenFor, setChosenFor] = useState({ locationId, isMobile });
  // Setting state during render makes React start over before the children render, so no outdated
  // drawer flashes up. Recording the new pair ends the loop.
  if (chosenFor.locationId !== locationId || chosenFor.isMobile !== isMobile) {
    setChosenFor({ locationId, isMobile });
    setOpen(startsOpen);
  }

  const drawer = useMemo(() => ({ open, setOpen }), [open]);
  return <NavigationDrawerContext value={drawer}>{children}</NavigationDrawerContext>;
}
