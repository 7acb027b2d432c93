/*
 * Keeps a copy of the unsaved SNMP values in the query cache, one per device. A form that mounts
 * again starts from that copy instead of `initialValues`. The copy lasts until `dropPendingValues`
 * is called.
 */
import { useQueryClient } from "@tanstack/react-query";
import { useEffect, useRef } from "react";
import { useForm } from "react-hook-form";
import type { SnmpFormValues } from "./snmpSettings";

const PENDING = "snmpPendingValues";
const PENDING_DELAY_MS = 300;

/** A form whose unsaved values outlast its tab. They hold secrets, so they stay in memory. */
export function useSnmpForm(deviceId: string, initialValues: SnmpFormValues) {
  const cache = useQueryClient();
  const form = useForm<SnmpFormValues>({
    mode: "onChange",
    defaultValues: cache.getQueryData<SnmpFormValues>([PENDING, deviceId]) ?? initialValues,
  });
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    // Without this the unobserved entry would be collected after a while.
    cache.setQueryDefaults([PENDING], { gcTime: Number.POSITIVE_INFINITY });
    const { unsubscribe } = form.watch((_values, { type }) => {
      // Only input by the user counts; values set by code carry no type.
      if (type !== "change") return;
      clearTimeout(timer.current);
      timer.current = setTimeout(() => cache.setQueryData([PENDING, deviceId], { ...form.getValues() }), PENDING_DELAY_MS);
    });
    return unsubscribe;
  }, [cache, form, deviceId]);

  function dropPendingValues() {
    // A timer still running would put the removed values back.
    clearTimeout(timer.current);
    cache.removeQueries({ queryKey: [PENDING, deviceId] });
  }

  return { form, dropPendingValues };
}
