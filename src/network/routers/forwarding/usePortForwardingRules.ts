import { ON_OPENING } from "~/services/useReadOnOpening";
import { waitSeconds } from "~/services/waitSeconds";
import { useCommand } from "~/ui/writes/useCommand";
import { routerFailureText } from "../routerFailureText";
import { useWarning } from "../useWarning";
import { storedPortForwarding, useGetRouterPortforwardingV1Query, usePutRouterPortforwardingV1Mutation } from "./portForwarding.slice";
import { isSameRule, type PortForwardingRule } from "./portRules";

const AFTER_DELETION_SECONDS = 2;

type RulesChange = (stored: PortForwardingRule[]) => PortForwardingRule[];

/** Puts what becomes of a rule at the top of the list. */
function replacing(shown: PortForwardingRule, replace: (stored: PortForwardingRule) => PortForwardingRule[]): RulesChange {
  return (rules) => {
    const position = rules.findIndex((rule) => isSameRule(rule, shown));
    if (position < 0) throw new Error("The rule has been changed or deleted meanwhile");
    return [...replace(rules[position]), ...rules.toSpliced(position, 1)];
  };
}

/** A router's rules, each change of which is saved at once. */
export function usePortForwardingRules(deviceId: string) {
  const read = useGetRouterPortforwardingV1Query({ deviceId }, ON_OPENING);
  const [putRules] = usePutRouterPortforwardingV1Mutation();
  const command = useCommand();
  const warn = useWarning();

  const write = (change: RulesChange, pauseSeconds = 0) =>
    command.run({
      async send() {
        await storedPortForwarding(deviceId).change(({ usesSingleInternalPort, rules }) => {
          const changed = change(rules).map((rule) => ({ ...rule, externalIp: rule.wanPortName ?? rule.externalIp }));
          return putRules({ deviceId, usesSingleInternalPort, rules: changed }).unwrap();
        });
        await waitSeconds(pauseSeconds);
      },
      success: "Port Rules updated",
      failure: (failure) => routerFailureText(failure, "Port Rules couldn't be saved, please try again."),
    });

  return {
    read,
    isSaving: command.isBusy,
    save: (rule: PortForwardingRule, edited?: PortForwardingRule) =>
      write(edited ? replacing(edited, () => [rule]) : (rules) => [rule, ...rules]),
    toggle: (rule: PortForwardingRule) => write(replacing(rule, (stored) => [{ ...stored, enabled: rule.enabled === false }])),
    async remove(rule: PortForwardingRule) {
      const withoutRule = replacing(rule, () => []);
      if (await warn("Delete Port Forwarding Rule?", { target: [rule.description, rule.internalIP] }))
        write(withoutRule, AFTER_DELETION_SECONDS);
    },
  };
}
