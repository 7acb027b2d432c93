import { useState } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { type PingSummary, usePostDevicesPinghostV1Mutation, usePostDevicesTraceroutehostV1Mutation } from "./diagnostics.slice";

export type DiagnosticTest = { type: "ping" | "traceroute"; host: string };

export function useDiagnosticOptions() {
  const [hasPing] = useSplitTreatment(FeatureFlag.proToolsPingTestOption);
  return [
    { id: "ping", label: "Ping", hidden: !hasPing },
    { id: "traceroute", label: "Traceroute" },
  ];
}

export function useDiagnostics(deviceId = "") {
  const [isPingMethod, setIsPingMethod] = useState(false);
  const [sendPing, ping] = usePostDevicesPinghostV1Mutation();
  const [sendTraceroute, traceroute] = usePostDevicesTraceroutehostV1Mutation();

  /** Answers whether the request succeeded. */
  async function runTest({ type, host }: DiagnosticTest) {
    setIsPingMethod(type === "ping");
    const { error } = await (type === "ping" ? sendPing : sendTraceroute)({ deviceId, host });
    return !error;
  }

  return {
    runTest,
    isLoading: ping.isLoading || traceroute.isLoading,
    output: { isPingMethod, isError: (isPingMethod ? ping : traceroute).isError, ping: ping.data, traceroute: traceroute.data },
  };
}

export function pingLines({ host = "", packetsSent, packetsReceived, packetLoss, rttAverage }: PingSummary, blank: string) {
  return [
    `PING ${host}`,
    `--- ${host} ping statistics ---`,
    `${packetsSent} packets transmitted,${blank}${packetsReceived} packets received,${blank}${packetLoss}% packet loss`,
    `round-trip time average = ${rttAverage} ms`,
  ];
}
