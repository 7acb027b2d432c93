import { skipToken } from "@reduxjs/toolkit/query";
import { useMemo } from "react";
import { locationDevicesQuery } from "~/services/devices/useLocationDevices";
import { isFailedRead } from "~/services/failure";
import { isFirstLoad } from "~/services/isFirstLoad";
import { useGetAutomationControllersV1Query } from "~/services/slices/automationControllers.slice";
import { useGetDevicesV1Query } from "~/services/slices/devices.slice";
import { useLocationAutomationAccount } from "../account/useLocationAutomationAccount";
import { useLocationRooms } from "../rooms/useLocationRooms";
import { buildControllerRows } from "./controllerRows";

const FRESH = { refetchOnMountOrArgChange: 10 };

/** A location's controllers, for who needs no verdict on actions. The first with a project is the primary. Without a location nothing is read. */
export function useControllerRows(locationId: string, freshness: { refetchOnMountOrArgChange: boolean | number } = FRESH) {
  const list = useGetAutomationControllersV1Query(locationId ? { locationId } : skipToken, freshness);
  const accounts = useLocationAutomationAccount(locationId, freshness);
  const deviceList = useGetDevicesV1Query(locationId ? locationDevicesQuery(locationId) : skipToken, FRESH);
  const roomList = useLocationRooms(locationId);

  const controllers = list.currentData?.items;
  const account = accounts.data?.account;
  const devices = deviceList.currentData?.items;
  const rooms = roomList.currentData?.items;
  const isUnread = isFirstLoad(list) || accounts.isLoading;
  const hasAccountFailed = accounts.isError && !accounts.data;

  const rows = useMemo(() => {
    const all = isUnread ? [] : buildControllerRows({ controllers, account, hasAccountFailed, devices, rooms });
    return { locationControllers: all, locationControllersWithProjects: all.filter(({ hasProject }) => hasProject) };
  }, [isUnread, controllers, account, hasAccountFailed, devices, rooms]);

  const reads = [list, accounts, deviceList, roomList];
  return {
    ...rows,
    /** As the service lists them. */
    controllers,
    automationAccountsResponse: accounts.data,
    isDealerMappingError: accounts.isDealerMappingError,
    isLoading: isUnread || isFirstLoad(deviceList) || isFirstLoad(roomList),
    isFetching: reads.some((read) => read.isFetching),
    isError: reads.some((read) => read.isError),
    /** Not after a failed refresh. */
    hasAccountFailed,
    /** A part of the rows has never been read. After a failed refresh they stand as they were. */
    areRowsIncomplete: hasAccountFailed || [list, deviceList, roomList].some(isFailedRead),
    /** Nothing can be said of projects and registrations. Another dealer's account is an answer, not a failure. */
    areProjectsUnknown: list.isError || (accounts.isError && !accounts.isDealerMappingError),
    retry() {
      for (const read of reads) if (read.isError) read.refetch();
    },
  };
}
