import { useParams } from "react-router";
import type { LocationIds } from "~/services/session/addresses";

/** The ids in the workspace's address; empty outside a workspace. */
export function useLocationIds(): LocationIds {
  const { customerId = "", locationId = "" } = useParams();
  return { customerId, locationId };
}
