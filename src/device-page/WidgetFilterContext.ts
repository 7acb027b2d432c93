import { createContext } from "react";

/** The display group chosen in the enclosing filter widget; "*" stands for all widgets. */
export const WidgetFilterContext = createContext<string[]>(["*"]);
