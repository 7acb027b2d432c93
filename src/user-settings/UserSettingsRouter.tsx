/*
 * Maps the paths of the user settings to their screens and gives the table to `GeneratedRoutes`.
 * Each screen sits behind a dynamic import, which keeps its code out of this module.
 */
import { GeneratedRoutes } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

/**
 * The second argument must match the name under which the module exports the screen.
 */
const UserSettingsPage = lazyScreen(() => import("./page/UserSettingsPage"), "UserSettingsPage");
const ChangePasswordPage = lazyScreen(() => import("~/auth/passwords/ChangePasswordPage"), "ChangePasswordPage");
const KnownDevicesPage = lazyScreen(() => import("./known-devices/KnownDevicesPage"), "KnownDevicesPage");
const VerificationCodeSettingsPage = lazyScreen(
  () => import("./two-factor/older/VerificationCodeSettingsPage"),
  "VerificationCodeSettingsPage",
);

const UserSettingsPath = {
  userSettings: "",
  changePassword: "change-password",
  knownDevices: "known-devices",
  verificationCodeSettings: "verification-code-settings",
} as const;

/**
 * Built once, outside the component, so the table stays the same object from render to render. A
 * path that no other entry matches draws nothing.
 */
const routes = [
  { path: UserSettingsPath.userSettings, element: <UserSettingsPage /> },
  { path: UserSettingsPath.changePassword, element: <ChangePasswordPage /> },
  { path: UserSettingsPath.knownDevices, element: <KnownDevicesPage /> },
  { path: UserSettingsPath.verificationCodeSettings, element: <VerificationCodeSettingsPage /> },
  { path: "*", element: null },
];

/** The signed-in user's own settings, in the dealer's shell and in the operations console alike. */
export function UserSettingsRouter() {
  return <GeneratedRoutes config={routes} />;
}
