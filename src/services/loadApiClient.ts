/** `apiClient` for the shell, whose first load would be 22 KB heavier for a few calls that it rarely makes. */
export const loadApiClient = async () => (await import("./apiClient")).apiClient;
