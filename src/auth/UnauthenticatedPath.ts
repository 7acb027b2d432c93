/*
 * Gathers the route patterns of the signed-out screens. Those with `:id` are for matching, not for
 * navigating to as they stand.
 */
import { RoutePath } from "~/services/session/RoutePath";

export const UnauthenticatedPath = {
  LoginPath: RoutePath.login,
  ChangePasswordPath: `${RoutePath.changePassword}/:id`,
  ForgotPasswordPath: RoutePath.enterEmail,
  CreateAccountPath: RoutePath.createAccount,
  RegisterUserPath: `${RoutePath.registerUser}/:id`,
  Confirm: "/confirm/:id",
} as const;
