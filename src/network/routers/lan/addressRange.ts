const addressNumber = (address = "") => address.split(".").reduce((sum, octet) => sum * 256 + Number(octet), 0);

/** How many addresses lie from the first to the last; less than 1 where they stand the wrong way round. */
export const addressCount = (first?: string, last?: string) => addressNumber(last) - addressNumber(first) + 1;
