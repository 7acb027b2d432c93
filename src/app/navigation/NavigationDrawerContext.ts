import { createContext, type Dispatch, type SetStateAction } from "react";

/** Whether the side drawer is expanded; on a narrow window, whether it is shown at all. */
export const NavigationDrawerContext = createContext<{ open: boolean; setOpen: Dispatch<SetStateAction<boolean>> }>({
  open: true,
  setOpen: () => {},
});
