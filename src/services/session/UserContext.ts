import { createContext, use } from "react";
import type { ReleaseTier } from "../slices/locations.slice";

/** A right that the record lacks reads as false. */
export type UserRights = Partial<Record<`can${Capitalize<string>}`, boolean>>;

export type UserDetails = UserRights & {
  userId: string;
  username: string;
  firstName: string;
  lastName: string;
  companyId: string;
  phoneNumber?: string;
  hasKTPartnerMapping?: boolean;
  /** The company's dealer code at the automation brand. */
  dCode?: string;
  technicianId?: string;
  /** Of the automation system. */
  releaseTiers?: ReleaseTier[];
  isOps?: boolean;
  isSSOUser?: boolean;
  impersonatorName?: string;
  impersonatorCompanyName?: string;
  locationCount?: number;
  offlineLocationCount?: number;
  proLocationCount?: number;
  updateLocationCount?: number;
  unreadNotificationCount?: number;
  verifiedLocationCount?: number;
  verifiedOfflineLocationCount?: number;
  verifiedProLocationCount?: number;
  verifiedUpdateLocationCount?: number;
  verifiedSharedIn?: number;
  verifiedSharedOut?: number;
};

export const UserContext = createContext<{ user?: UserDetails }>({});

/** The signed-in user's record as the service answered it; no `user` on the sign-in pages. */
export const useUser = () => use(UserContext);
