import { formatMacAddress } from "~/ui/fields/useInputFormatMacAddress";

export type QrScanResult = {
  /** As the label gives it. */
  macAddress: string;
  formatedMacAddress: string;
  serviceTag?: string;
  serialNumber?: string;
};

type LabelParser = (text: string) => QrScanResult | undefined;

const MAC_ADDRESS = /^[0-9a-f]{2}(?:[:.-]?[0-9a-f]{2}){5}$/i;

/** "02:5A:00:00:00:01", with any of the usual separators or none. */
const bareAddress: LabelParser = (text) =>
  MAC_ADDRESS.test(text) ? { macAddress: text, formatedMacAddress: formatMacAddress(text) } : undefined;

/** "MAC:025A00000001;ST:ST1001;SN:…", or the same fields as the query of a web address. */
const namedFields: LabelParser = (text) => {
  const field = (name: string) => text.match(new RegExp(`(?:^|[\\s;,?&])${name}[:=] *([^\\s;,&#]+)`, "i"))?.[1];
  const address = bareAddress(field("MAC")?.replace(/%3A/gi, ":") ?? "");
  return address && { ...address, serviceTag: field("ST"), serialNumber: field("SN") };
};

const labelParsers = [bareAddress, namedFields];

export function parseDeviceLabel(rawValue: string): QrScanResult | undefined {
  return labelParsers.map((parse) => parse(rawValue.trim())).find(Boolean);
}
