import { useEffect, useRef } from "react";
import { useLocation } from "react-router";
import { LocalStorageKey } from "~/services/storage/LocalStorageKey";
import { UnauthenticatedPath } from "./UnauthenticatedPath";

/** Stores the path from which the user was sent to the login page, for the signed-in shell to open after the reload. */
export function useLoginRedirectMemory() {
  const { pathname, state } = useLocation();
  const wasRedirected = Boolean(state?.from);
  const wantedPath = useRef<string>(undefined);

  useEffect(() => {
    if (wantedPath.current && wasRedirected) {
      localStorage.setItem(LocalStorageKey.loginRedirectPath, wantedPath.current);
      return;
    }
    if (pathname !== UnauthenticatedPath.LoginPath) wantedPath.current = pathname;
    localStorage.removeItem(LocalStorageKey.loginRedirectPath);
  }, [pathname, wasRedirected]);
}
