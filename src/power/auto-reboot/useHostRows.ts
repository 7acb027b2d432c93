import { useRef, useState } from "react";
import { type HostTestAnswer, usePostVoltaroPinghostsV1Mutation } from "./autoReboot.slice";
import type { HostFields, HostSlot } from "./watchList";

const TEST_TIMEOUT_SECONDS = 10;

type TestResult = { testStatus?: "TESTING" | "OK" | "TIMEOUT" | "ERROR"; responseTimeInMs?: number };

/** The row's form fields are named after `key`. Host and protocol are those that were loaded or last tested, and so is the result. */
export type HostRowState = HostFields &
  TestResult & {
    key: string;
    slot?: number;
    /** What stands in the field now. */
    enteredHost: string;
    /** The hosts that were loaded, or whose test was answered. */
    knownHosts: string[];
  };

function judge({ responses }: HostTestAnswer): TestResult {
  const responseTime = responses?.[0]?.responseTime;
  if (responseTime === undefined) return { testStatus: "ERROR" };
  const responseTimeInMs = Number.parseFloat(String(responseTime));
  // "Timeout" is no number, and fails the comparison.
  return responseTimeInMs <= TEST_TIMEOUT_SECONDS * 1000 ? { testStatus: "OK", responseTimeInMs } : { testStatus: "TIMEOUT" };
}

/** The rows of the host page. A new or changed host must be tested, or a row deleted, before anything is added or saved. */
export function useHostRows(deviceId: string, sites: HostSlot[]) {
  const [rows, setRows] = useState<HostRowState[]>(() =>
    sites
      .map((site, slot) => ({ ...site, slot, key: `s${slot}`, enteredHost: site.host, knownHosts: [site.host] }))
      .filter(({ host }) => host),
  );
  const nextKey = useRef(100);
  const [postTest] = usePostVoltaroPinghostsV1Mutation();

  const update = (key: string, fields: Partial<HostRowState>) =>
    setRows((all) => all.map((row) => (row.key === key ? { ...row, ...fields } : row)));

  function add() {
    setRows([...rows, { key: `s${nextKey.current++}`, name: "", host: "", protocol: "TCP", enteredHost: "", knownHosts: [] }]);
  }

  const remove = (key: string) => setRows(rows.filter((row) => row.key !== key));

  async function test(key: string, { name, host, protocol }: HostFields) {
    update(key, { name, host, protocol, testStatus: host ? "TESTING" : "ERROR" });
    if (!host) return;
    try {
      const answer = await postTest({ deviceId, timeout: TEST_TIMEOUT_SECONDS, addresses: [{ host, protocol }] }).unwrap();
      setRows((all) => all.map((row) => (row.key === key ? { ...row, ...judge(answer), knownHosts: [...row.knownHosts, host] } : row)));
    } catch {
      update(key, { testStatus: "ERROR" });
    }
  }

  const isTesting = rows.some(({ testStatus }) => testStatus === "TESTING");
  return {
    rows,
    isTested: rows.every(({ enteredHost, knownHosts }) => knownHosts.includes(enteredHost)),
    isTesting,
    add,
    remove,
    test,
    enterHost: (key: string, enteredHost: string) => update(key, { enteredHost }),
  };
}
