/*
 * Supplies the current status together with a flag that tells whether the present page may show a
 * link to it. The status comes from a shared query, the flag from the address alone.
 */
import { useQuery } from "@tanstack/react-query";
import { useLocation } from "react-router";
import { RoutePath } from "~/services/session/RoutePath";
import { checkServiceStatus } from "./checkServiceStatus";
import { ServiceStatus } from "./ServiceStatus";

/**
 * Splitting "/a/b" gives "", "a" and "b", so index 1 is the first real segment and parameters
 * behind it fall away.
 */
const PAGES_WITHOUT_LINK = [RoutePath.changePassword, RoutePath.enterEmail, RoutePath.createAccount, RoutePath.registerUser].map(
  (path) => path.split("/")[1],
);

/** Checks once for each component that mounts; those that mount together share one check. */
export function useServiceStatus(): [status: ServiceStatus, showStatusLink: boolean] {
  // Operational stands until the first answer. The network mode lets the check run offline too,
  // where it can still return the stored status.
  const { data: status = ServiceStatus.Operational } = useQuery({
    queryKey: ["serviceStatus"],
    queryFn: checkServiceStatus,
    staleTime: 0,
    networkMode: "always",
    refetchOnWindowFocus: false,
  });
  const segments = useLocation().pathname.split("/");
  // A listed name hides the link at any depth of the path.
  return [status, !segments.some((segment) => PAGES_WITHOUT_LINK.includes(segment))];
}
