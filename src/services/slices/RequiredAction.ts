/** What blocks an automation account until the dealer resolves it. The service writes all texts. */
export type RequiredAction = {
  /** A `RequiredActionType`, or a code that is newer than this application. */
  type: string;
  title?: string;
  summary?: string;
  description?: string;
  info?: string;
  /** Which of these come depends on `type`. */
  data?: {
    customerId?: string;
    customerName?: string;
    locationId?: string;
    locationName?: string;
    currentCustomerName?: string;
    currentLocationName?: string;
    targetCustomerName?: string;
    targetLocationName?: string;
    offendingControllers?: { id?: string; name?: string; macAddress?: string }[];
  };
};

/** A resolution maps an account, updates a controller or moves it to another location. */
export const changedByResolution = [
  "locationsLocationIdAccountRequiredActionV1",
  "locationsLocationIdAccountMappingsStateV1",
  "keysteadCustomersV1",
  "accountsAutomationV2",
  "automationControllersV1",
  "driversOsversionsV1",
  "devicesDetailsV1",
  "devicesV1",
] as const;
