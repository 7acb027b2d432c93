import CircularProgress from "@mui/material/CircularProgress";
import Stack from "@mui/material/Stack";
import { useEffect, useRef } from "react";
import { type Location, useLocation, useNavigate } from "react-router";
import { logout } from "~/services/session/endSession";
import { RoutePath } from "~/services/session/RoutePath";
import { useUser } from "~/services/session/UserContext";
import { LocalStorageKey } from "~/services/storage/LocalStorageKey";

/** Where the user wanted to go before signing in; good for one use. */
function takeRedirectPath(): string | undefined {
  const path = localStorage.getItem(LocalStorageKey.loginRedirectPath);
  localStorage.removeItem(LocalStorageKey.loginRedirectPath);
  return path && /^\/[^/\\]/.test(path) ? path : undefined;
}

/** The element of "/" and of every path that nothing else serves. */
export function RootRedirect() {
  const isOps = useUser().user?.isOps;
  const location = useLocation();
  const navigate = useNavigate();
  const doLogout = location.state?.doLogout === true;
  // Once for each arrival: a stored path that nothing serves leads back here.
  const handled = useRef<Location>(undefined);

  useEffect(() => {
    if (handled.current === location) return;
    handled.current = location;
    if (doLogout) logout();
    else navigate(takeRedirectPath() ?? (isOps ? RoutePath.ops.children.searchDealers : RoutePath.customers), { replace: true });
  }, [location, doLogout, isOps, navigate]);

  if (!doLogout) return null;
  return (
    <Stack sx={{ height: "100%", alignItems: "center", justifyContent: "center" }}>
      <CircularProgress size={64} aria-label="Signing out" />
    </Stack>
  );
}
