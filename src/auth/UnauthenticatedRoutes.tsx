/*
 * Chooses which screens a signed-out user gets at each address, from a newer or an older route
 * table. A feature flag makes the choice, and a setting in local storage can force the newer
 * table. Flags may arrive after the first drawing, so addresses that would suffer from a change of
 * table show a loading bar until the flags have settled. The others are drawn at once with the
 * flag's fallback, the newer table.
 */
import Box from "@mui/material/Box";
import LinearProgress from "@mui/material/LinearProgress";
import { type Location, matchPath, Navigate, useLocation } from "react-router";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useFlagClient } from "~/services/flags/FlagContext";
import { useResilientSplitTreatment } from "~/services/flags/useResilientSplitTreatment";
import { GeneratedRoutes, type RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { DevMenuKey } from "./DevMenuKey";
import { LoginPage } from "./login/LoginPage";
import { UnauthenticatedPath } from "./UnauthenticatedPath";

/**
 * These screens are loaded when first needed, with `placeholder` shown meanwhile. The login page
 * is imported directly and appears without that wait.
 */
const ForgotPasswordPage = lazyScreen(() => import("./passwords/ForgotPasswordPage"), "ForgotPasswordPage");
const ResetPasswordPage = lazyScreen(() => import("./passwords/ResetPasswordPage"), "ResetPasswordPage");
const CreateAccountPage = lazyScreen(() => import("./sign-up/CreateAccountPage"), "CreateAccountPage");
const RegisterUserPage = lazyScreen(() => import("./activation/RegisterUserPage"), "RegisterUserPage");
const LegacyRegisterUserPage = lazyScreen(() => import("./activation/older/LegacyRegisterUserPage"), "LegacyRegisterUserPage");

const { LoginPath, ChangePasswordPath, ForgotPasswordPath, CreateAccountPath, RegisterUserPath, Confirm } = UnauthenticatedPath;

/**
 * The last entry sends unknown addresses to the login. The older table has no such entry and
 * relies on `fallbackRoute` instead.
 */
const routeConfigV2: RouteConfigEntry[] = [
  { path: LoginPath, element: <LoginPage /> },
  { path: Confirm, element: <LoginPage /> },
  { path: ForgotPasswordPath, element: <ForgotPasswordPage /> },
  { path: ChangePasswordPath, element: <ResetPasswordPage /> },
  { path: CreateAccountPath, element: <CreateAccountPage /> },
  { path: RegisterUserPath, element: <RegisterUserPage /> },
  { path: "*", element: <Navigate replace to={LoginPath} /> },
];

// Both tables hold the same login page, so a flag that arrives late neither empties its form nor repeats a one-time request.
const routeConfig: RouteConfigEntry[] = [
  { path: LoginPath, element: <LoginPage isLegacy /> },
  { path: Confirm, element: <LoginPage isLegacy /> },
  { path: ForgotPasswordPath, element: <ForgotPasswordPage isLegacy /> },
  { path: ChangePasswordPath, element: <ResetPasswordPage /> },
  { path: CreateAccountPath, element: <CreateAccountPage isLegacy /> },
  { path: `${RegisterUserPath}/*`, element: <LegacyRegisterUserPage /> },
];

const placeholder = (
  <Box sx={{ height: 150, display: "grid", alignItems: "center" }}>
    <LinearProgress aria-label="Loading" />
  </Box>
);

/**
 * These carry on unharmed when a late flag chooses the older screens. Any other address waits for the flags:
 * the two activation pages share no form, and only the older redirect remembers a deep link.
 */
const SHOWN_BEFORE_FLAGS = [LoginPath, Confirm, ForgotPasswordPath, ChangePasswordPath, CreateAccountPath];

/**
 * A bare "/" has nothing to remember, so it needs no flags, but "/?a=1" does. For the listed paths
 * only `pathname` is matched, so a query makes no difference: the login with one is still shown at
 * once. An activation address isn't listed and waits.
 */
function needsFlags({ pathname, search }: Location) {
  return pathname + search !== "/" && !SHOWN_BEFORE_FLAGS.some((path) => matchPath(path, pathname));
}

export function UnauthenticatedRoutes() {
  const [isFlagOn] = useResilientSplitTreatment(FeatureFlag.uiUpdateUnauthenticated, { fallbackValue: true });
  const { isSettled } = useFlagClient();
  const location = useLocation();
  // Stands after the hooks, which must run in the same order at every drawing, whether or not the
  // flags have settled.
  if (!isSettled && needsFlags(location)) return placeholder;

  // The setting can only turn the newer screens on: any value but "true" leaves the choice to the
  // flag.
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
