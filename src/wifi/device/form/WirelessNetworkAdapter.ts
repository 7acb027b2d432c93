import { useMutation } from "@tanstack/react-query";
import { withLostAnswer } from "~/services/failure";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { WapDhcpRange } from "../access-point/WapNetworkConfig";
import { MAX_NAME_LENGTH } from "../networkForms";
import type { ExistingNetworkNames, NetworkPlace, RadioChoice } from "../radios";
import { DEFAULT_RADIUS_PORT } from "../securityModes";

export type WirelessNetworkFormValues = WapDhcpRange & {
  ssidName: string;
  enabled: boolean;
  broadcast: boolean;
  clientIsolation: boolean;
  securityMode: string;
  passphrase: string;
  radiusServer: string;
  /** Null while the field is empty. */
  radiusPort: number | null;
  radiusSecret: string;
  /** New networks only. */
  radioOptions?: RadioChoice;
  // These, like the DHCP range, have no field: an access point gets them back as they came.
  fastRoaming?: boolean;
  wifi6?: boolean;
  ofdm?: boolean;
};

export const NEW_NETWORK: WirelessNetworkFormValues = {
  ssidName: "",
  enabled: true,
  broadcast: true,
  clientIsolation: false,
  securityMode: "open",
  passphrase: "",
  radiusServer: "",
  radiusPort: DEFAULT_RADIUS_PORT,
  radiusSecret: "",
  radioOptions: "both",
};

/** `place` is absent for a new network. */
export type NetworkTarget = { deviceId: string; place?: NetworkPlace; hasWiFi6?: boolean };

export type NetworkErrors = Partial<Record<keyof WirelessNetworkFormValues, string>>;

type SaveNetwork = (values: WirelessNetworkFormValues) => Promise<unknown>;

type SideRead = { currentData?: unknown; error?: unknown; isFetching: boolean; refetch(): unknown };

/** What the form needs of a kind of device. Each kind also has its `transformToForm` and `transformToApi`. */
export type WirelessNetworkAdapter = {
  useGetNetwork(): { data?: WirelessNetworkFormValues; isLoading: boolean; error?: unknown; refetch(): void };
  /** The save tells how it went, and rejects on failure. */
  useUpdateNetwork(): [SaveNetwork, { isLoading: boolean; error?: unknown }];
  validateNetwork(values: WirelessNetworkFormValues): { isValid: boolean; errors: NetworkErrors };
  requiresBandSteeringWarning(): boolean;
  getExistingNames(): ExistingNetworkNames;
  getMetadata(): { hasClientIsolation: boolean };
  /** What the warning and the names rest on, where they matter and are read apart from the network. */
  steeringRead?: SideRead;
  namesRead?: SideRead;
};

/** An adapter's own errors, with those of the name. */
export function verdictOn({ ssidName }: WirelessNetworkFormValues, ownErrors: NetworkErrors) {
  const errors = { ...ownErrors };
  if (!ssidName.trim()) errors.ssidName = "SSID name is required";
  else if (ssidName.length > MAX_NAME_LENGTH) errors.ssidName = "SSID name must be 32 characters or less";
  return { isValid: Object.keys(errors).length === 0, errors };
}

export function useReportedSave(
  send: SaveNetwork,
  texts: { success: string; failure: string },
): ReturnType<WirelessNetworkAdapter["useUpdateNetwork"]> {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const { mutateAsync, isPending, error } = useMutation({
    mutationFn: send,
    onSuccess: () => void enqueueSuccessSnackbar(texts.success),
    onError: (failure) => void enqueueErrorSnackbar(withLostAnswer(texts.failure, failure)),
  });
  return [mutateAsync, { isLoading: isPending, error }];
}
