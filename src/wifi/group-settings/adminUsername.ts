/**
 * Limits an admin username to 1 to 32 ASCII characters, both in validation and while typing.
 */
export const ADMIN_USERNAME = { value: /^[\w.]{1,32}$/, message: "Use up to 32 letters, digits, underscores or dots." };

export const usernameInput = { htmlInput: { maxLength: 32, spellCheck: false, autoCapitalize: "off" } };
