import type { LocationIds } from "~/services/session/addresses";
import {
  type EndUserAppUser,
  type EndUserInvitation,
  endUsersApi,
  usePutConnectVelmoraconnectusersV1Mutation,
} from "~/services/slices/endUsers.slice";
import type { LocationHeader } from "~/services/slices/LocationHeader";
import { store } from "~/services/store";
import { storedRecord } from "~/services/storedRecord";

export const reachesLocation = ({ locationsAccess: access }: EndUserAppUser, locationId: string) =>
  Boolean(access?.allLocations || access?.locations?.includes(locationId));

/** The person has been invited and has not signed up yet. */
export const isInvited = ({ status }: EndUserAppUser) => status === "VALIDATING" || status === "EXPIRED";

/** The cameras can go to the customer once somebody there is able to watch them. */
export function hasSurveillanceHandoff(users: EndUserAppUser[], locationId: string, surveillance?: LocationHeader["surveillance"]) {
  if (!surveillance?.hasSystem || surveillance.isHandoffComplete) return false;
  return users.some((user) => user.status === "ENABLED" && user.oculinView && reachesLocation(user, locationId));
}

export const storedEndUsers = (customerId: string) => storedRecord(endUsersApi.endpoints.getConnectVelmoraconnectusersV1, { customerId });

/** Throws for an account that has been deleted meanwhile. */
export function accountIn({ items }: { items: EndUserAppUser[] }, connectUserId: string): EndUserAppUser {
  const account = items.find((user) => user.connectUserId === connectUserId);
  if (!account) throw new Error(`There is no account ${connectUserId}`);
  return account;
}

/** Gives an account the camera app and this location. The update replaces its locations, so they are read first and go back with it. */
export function useAddCameraApp({ customerId, locationId }: LocationIds) {
  const [update] = usePutConnectVelmoraconnectusersV1Mutation();
  return (connectUserId: string) =>
    storedEndUsers(customerId).change((fresh) => {
      const { allLocations = false, locations: held = [] } = accountIn(fresh, connectUserId).locationsAccess ?? {};
      const locations = held.includes(locationId) ? held : [...held, locationId];
      return update({ connectUserId, allLocations, locations, applications: "connect+oculin" }).unwrap();
    });
}

export const inviteEndUser = (invitation: EndUserInvitation) =>
  storedEndUsers(invitation.customerId).write(() =>
    store.dispatch(endUsersApi.endpoints.inviteEndUserAppUser.initiate(invitation, { track: false })).unwrap(),
  );

export const deleteEndUser = (connectUserId: string) =>
  store.dispatch(endUsersApi.endpoints.deleteEndUserAppUsers.initiate({ ids: [connectUserId] }, { track: false })).unwrap();
