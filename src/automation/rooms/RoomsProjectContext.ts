import { createContext } from "react";
import type { AutomationController } from "../project/controllerRows";
import { useAutomationControllers } from "../project/useAutomationControllers";
import { isOrrin } from "../projectTypes";

type RoomsProject = {
  /** The first controller with a project. */
  primary?: AutomationController;
  hasOrrinProject: boolean;
  /** The project is in a state in which it can take a room's settings. */
  acceptsRoomSettings: boolean;
  isLoading: boolean;
};

/** What the room screens need of the location's project. It is read above them, so that going from room to room asks nothing. */
export const RoomsProjectContext = createContext<RoomsProject>({ hasOrrinProject: false, acceptsRoomSettings: false, isLoading: false });

export function useRoomsProject(locationId: string): RoomsProject {
  const { locationControllersWithProjects: withProjects, dealerNotVerified, isLoading } = useAutomationControllers({ locationId });
  const primary = withProjects.at(0);
  return {
    primary,
    hasOrrinProject: isOrrin(primary?.projectType),
    acceptsRoomSettings: withProjects.length === 1 && Boolean(primary?.registered && primary.isConnected) && !dealerNotVerified,
    isLoading,
  };
}
