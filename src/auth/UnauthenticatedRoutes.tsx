import Box from "@mui/material/Box";
import LinearProgress from "@mui/material/LinearProgress";
import { Navigate, useLocation } from "react-router";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useFlagClient } from "~/services/flags/FlagContext";
import { useResilientSplitTreatment } from "~/services/flags/useResilientSplitTreatment";
import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import { GeneratedRoutes, type RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { DevMenuKey } from "./DevMenuKey";
import { LoginPage } from "./login/LoginPage";
import { UnauthenticatedPath } from "./UnauthenticatedPath";

const { LoginPath, ChangePasswordPath, ForgotPasswordPath, CreateAccountPath, RegisterUserPath, Confirm } = UnauthenticatedPath;

const routeConfigV2: RouteConfigEntry[] = [
  { path: LoginPath, element: <LoginPage /> },
  { path: Confirm, element: <LoginPage /> },
  { path: ForgotPasswordPath, element: <NotBuiltYet title="Forgot Password" /> },
  { path: ChangePasswordPath, element: <NotBuiltYet title="Reset Password" /> },
  { path: CreateAccountPath, element: <NotBuiltYet title="Create an Account" /> },
  { path: RegisterUserPath, element: <NotBuiltYet title="Activate Account" /> },
  { path: "*", element: <ToLoginPage /> },
];

// Both tables hold the same login page, so a flag that arrives late neither empties its form nor repeats a one-time request.
const routeConfig: RouteConfigEntry[] = [
  { path: LoginPath, element: <LoginPage isLegacy /> },
  { path: Confirm, element: <LoginPage isLegacy /> },
  { path: ForgotPasswordPath, element: <NotBuiltYet title="Forgot Password" /> },
  { path: ChangePasswordPath, element: <NotBuiltYet title="Reset Password" /> },
  { path: CreateAccountPath, element: <NotBuiltYet title="Create an Account" /> },
  { path: `${RegisterUserPath}/*`, element: <NotBuiltYet title="Activate Account" /> },
];

const placeholder = (
  <Box sx={{ height: 150, display: "grid", alignItems: "center" }}>
    <LinearProgress aria-label="Loading" />
  </Box>
);

/** A deep link waits for the flags: they may yet choose the older screens, whose redirect remembers it. */
function ToLoginPage() {
  const { isSettled } = useFlagClient();
  const { pathname } = useLocation();
  return isSettled || pathname === "/" ? <Navigate replace to={LoginPath} /> : placeholder;
}

export function UnauthenticatedRoutes() {
  const [isFlagOn] = useResilientSplitTreatment(FeatureFlag.uiUpdateUnauthenticated, { fallbackValue: true });
  const isNewer = isFlagOn || localStorage.getItem(DevMenuKey.newUnauthenticated) === "true";
  return (
    <GeneratedRoutes
      config={isNewer ? routeConfigV2 : routeConfig}
      fallbackRoute={isNewer ? undefined : LoginPath}
      isRoot={false}
      suspenseFallback={placeholder}
    />
  );
}
