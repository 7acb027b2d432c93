import type { NetworkPort } from "../ports/NetworkPort";
import { defaultPortName } from "../ports/portRows";

type Figure = number | string;

/** A port of a device that the site's agent drives over another maker's protocol. The actions are the agent's own strings. */
type AgentDrivenPort = {
  is3PP?: boolean;
  isPOEOn?: boolean;
  isPOEToggle?: boolean;
  actionDiscreteOn?: string;
  actionDiscreteOff?: string;
  actionReset?: string;
  parentHubDeviceId?: string;
  protocol?: string;
};

export type PortCardProps = NetworkPort &
  AgentDrivenPort & {
    /** The position shown, from 1. */
    number: number;
    /** The port's number in the information link, where that is another. */
    infoNumber?: number;
    /** "lan" or "wan" names the information page; "module" has a glyph of its own. */
    type?: string;
    speed?: string;
    connected?: boolean;
    deviceId?: string;
    /** The device's own address. */
    url?: string;
    showInfo?: boolean;
    isActive?: boolean;
    onMobileClick?(): void;
    isRouterPort?: boolean;
    poeSupplyPower?: Figure;
    poeVoltage?: Figure;
    poeCurrent?: Figure;
    poeMode?: string;
    poeDirection?: "in" | "out" | "";
    updatePoePort?(number: number, maxPowerAllocation: string | undefined, onDone: () => void): void;
    updateConfigs?(): void;
    onPoeReset?(): Promise<unknown>;
  };

export const portLabel = ({ is3PP, name, number }: PortCardProps) => (!is3PP && name) || defaultPortName(number);

export const hasPoeInformation = ({ isSfp, poePower, poeSupplyPower, maxPowerAllocation }: PortCardProps) =>
  !isSfp && (poePower ?? poeSupplyPower ?? maxPowerAllocation ?? undefined) !== undefined;

export const isPoeOn = ({ is3PP, isPOEOn, maxPowerAllocation }: PortCardProps) =>
  Boolean(is3PP ? isPOEOn : maxPowerAllocation && maxPowerAllocation !== "DISABLED");

export const isPowered = ({ poeMode, poePower, powerConsumption, is3PP, isPOEOn }: PortCardProps) =>
  Boolean(poeMode || Number.parseFloat(String(poePower)) || Number.parseFloat(String(powerConsumption)) || (is3PP && isPOEOn));

/** What a card takes over from a port's record: its speeds come as one text, and traffic belongs on the information page. */
export function cardFields({ setSpeed: _set, actualSpeed: _actual, rx: _rx, tx: _tx, ...fields }: NetworkPort) {
  return fields;
}

/** The ports of one kind, each with its number in the whole list, by which the information page knows it. */
export const portsWhere = (ports: NetworkPort[] | undefined, isWanted: (port: NetworkPort) => unknown = () => true) =>
  (ports ?? []).map((port, index) => ({ port, infoNumber: index + 1 })).filter(({ port }) => isWanted(port));
