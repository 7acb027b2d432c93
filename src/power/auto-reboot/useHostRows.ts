import { useRef, useState } from "react";
import { type HostTestAnswer, usePostVoltaroPinghostsV1Mutation } from "./autoReboot.slice";
import type { HostFields, HostSlot } from "./watchList";

const TEST_TIMEOUT_SECONDS = 10;

type TestResult = { testStatus?: "TESTING" | "OK" | "TIMEOUT" | "ERROR"; responseTimeInMs?: number };

/** The row's form fields are named after `key`. Host and protocol are those that were loaded or last tested, and so is the result. */
export type HostRowState = HostFields & TestResult & { key: string; slot?: number };

function judge({ responses }: HostTestAnswer): TestResult {
  const responseTime = responses?.[0]?.responseTime;
  if (responseTime === undefined) return { testStatus: "ERROR" };
  const responseTimeInMs = Number.parseFloat(String(responseTime));
  // "Timeout" is no number, and fails the comparison.
  return responseTimeInMs <= TEST_TIMEOUT_SECONDS * 1000 ? { testStatus: "OK", responseTimeInMs } : { testStatus: "TIMEOUT" };
}

/** The rows of the host page. After a new or changed host, one must be tested or deleted before anything is added or saved. */
export function useHostRows(deviceId: string, sites: HostSlot[]) {
  const [rows, setRows] = useState<HostRowState[]>(() =>
    sites.map((site, slot) => ({ ...site, slot, key: `s${slot}` })).filter(({ host }) => host),
  );
  const [isTested, setIsTested] = useState(true);
  const nextKey = useRef(100);
  const [postTest] = usePostVoltaroPinghostsV1Mutation();

  const update = (key: string, fields: Partial<HostRowState>) =>
    setRows((all) => all.map((row) => (row.key === key ? { ...row, ...fields } : row)));

  function add() {
    setIsTested(false);
    setRows([...rows, { key: `s${nextKey.current++}`, name: "", host: "", protocol: "TCP" }]);
  }

  function remove(key: string) {
    setIsTested(true);
    setRows(rows.filter((row) => row.key !== key));
  }

  async function test(key: string, { name, host, protocol }: HostFields) {
    update(key, { name, host, protocol, testStatus: host ? "TESTING" : "ERROR" });
    if (!host) return;
    try {
      const answer = await postTest({ deviceId, timeout: TEST_TIMEOUT_SECONDS, addresses: [{ host, protocol }] }).unwrap();
      update(key, judge(answer));
      setIsTested(true);
    } catch {
      update(key, { testStatus: "ERROR" });
    }
  }

  const isTesting = rows.some(({ testStatus }) => testStatus === "TESTING");
  return {
    rows,
    isTested,
    isTesting,
    add,
    remove,
    test,
    /** While a host is being changed. */
    expectTest: () => setIsTested(false),
  };
}
