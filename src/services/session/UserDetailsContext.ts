/*
 * Provides the signed-in session, its data and its actions in one record, to the components below
 * the provider. The context defaults to undefined, which the hook turns into an error, so callers
 * need no check of their own.
 */
import { createContext, use } from "react";
import type { LinkedAccount, UserPreferences } from "../slices/user.slice";
import type { UserDetails } from "./UserContext";

/** The user's details merged with the notification preferences, and what can be done with the session. */
export type SessionRecord = UserDetails &
  UserPreferences & {
    accountLinked?: LinkedAccount[];
    isImpersonating?: boolean;
    reloadSessionInfo: (withDelay?: boolean) => Promise<void>;
    activatePushNotifications: () => Promise<void>;
    startImpersonating: (dealerId: string, path: string) => Promise<void>;
    stopImpersonating: () => Promise<void>;
  };

export const UserDetailsContext = createContext<SessionRecord | undefined>(undefined);

export function useUserDetails(): SessionRecord {
  const session = use(UserDetailsContext);
  // Reached where no provider stands above the component, or where its value is still undefined.
  if (!session) throw new Error("useUserDetails must be used inside the signed-in shell");
  return session;
}
