import { createContext, type Dispatch, type SetStateAction } from "react";

export interface TabRecord {
  path?: string;
  activeColor?: string;
}

export interface TabsContextValue {
  tabs: TabRecord[];
  historyStack?: string[];
  goToPreviousTab: () => void;
  setTabs: Dispatch<SetStateAction<TabRecord[]>>;
  setActiveTab: (index: number) => void;
  setIsLoading: (isLoading: boolean) => void;
}

/** The older tab bar, as its tabs and their screens see it. Without a bar every operation does nothing. */
export const TabsContext = createContext<TabsContextValue>({
  tabs: [],
  historyStack: [],
  goToPreviousTab() {},
  setTabs() {},
  setActiveTab() {},
  setIsLoading() {},
});
