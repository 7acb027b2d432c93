/*
 * Reads an access point's system settings afresh on each mount, even over a cached answer; an
 * empty deviceId disables the query.
 */
import { useQuery } from "@tanstack/react-query";
import { sourceQuery } from "../deviceSource";
import type { WapSystemConfig } from "./WapNetworkConfig";
import { wapPaths } from "./wap.constants";

export function useWapSystemConfigQuery(deviceId: string) {
  return useQuery({
    ...sourceQuery<WapSystemConfig>(wapPaths.systemConfig, deviceId),
    enabled: Boolean(deviceId),
    refetchOnMount: "always",
  });
}
