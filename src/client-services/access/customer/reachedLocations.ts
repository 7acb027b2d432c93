import { useState } from "react";
import { type EndUserAppUser, useGetConnectVelmoraconnectusersV1Query } from "~/services/slices/endUsers.slice";
import { useCustomerLocations } from "./useCustomerUsers";

/** All that an account of the end-user app reaches: it ends there too when it is deleted from one location's page. */
export function useReachedLocations(customerId: string, user: EndUserAppUser | undefined) {
  const locationsRead = useCustomerLocations(customerId);
  const known = locationsRead.currentData?.items;
  const access = user?.locationsAccess;
  const ids = access?.allLocations ? known?.map(({ locationId }) => locationId) : access?.locations;
  return {
    locationsRead,
    /** Absent until the names are known. */
    reached: known && (ids ?? []).map((id) => ({ id, name: known.find(({ locationId }) => locationId === id)?.name })),
  };
}

/** It stays known while a dialog about its deletion fades out. */
export function useEndUser(customerId: string, connectUserId: string) {
  const listed = useGetConnectVelmoraconnectusersV1Query({ customerId }).currentData?.items.find(
    (user) => user.connectUserId === connectUserId,
  );
  const [known, setKnown] = useState(listed);
  if (listed && listed !== known) setKnown(listed);
  return listed ?? known;
}
