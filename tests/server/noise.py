"""Endless talk about the encryption itself, which libssl answers without telling the program: key updates in TLS 1.3, and
hellos in TLS 1.2. No client makes them as fast as they are read, so they are made first and sent at once."""
import ctypes
import hmac
import struct

from game import libcrypto, libpq, libssl

POINTER, BIO_CTRL_INFO, GET_TAG, HANDSHAKE, TLS_1_2 = ctypes.c_void_p, 3, 16, 22, 0x303


def tls_of(game):
    return POINTER(libpq.PQgetssl(game.connection))


def key_updates(game, count):
    tls, memory = tls_of(game), POINTER(libcrypto.BIO_new(POINTER(libcrypto.BIO_s_mem())))
    libssl.SSL_set0_wbio(tls, memory)
    for _ in range(count):
        libssl.SSL_key_update(tls, 0)
        libssl.SSL_do_handshake(tls)
    made = POINTER()
    return ctypes.string_at(made, libcrypto.BIO_ctrl(memory, BIO_CTRL_INFO, ctypes.c_long(0), ctypes.byref(made)))


def derived(secret, seed, size):
    """As TLS 1.2 makes its keys."""
    made, step = b"", seed
    while len(made) < size:
        step = hmac.digest(secret, step, "sha384")
        made += hmac.digest(secret, step + seed, "sha384")
    return made[:size]


def hellos(game, count, first=4):
    tls, secrets = tls_of(game), []
    for read, of, size in ((libssl.SSL_SESSION_get_master_key, POINTER(libssl.SSL_get_session(tls)), 48),
                           (libssl.SSL_get_server_random, tls, 32), (libssl.SSL_get_client_random, tls, 32)):
        secrets.append(ctypes.create_string_buffer(size))
        read(of, secrets[-1], ctypes.c_size_t(size))
    master, server, client = (it.raw for it in secrets)
    keys = derived(master, b"key expansion" + server + client, 72)
    key, salt, hello = keys[:32], keys[64:68], b"\1\0\0\0"
    context, cipher = POINTER(libcrypto.EVP_CIPHER_CTX_new()), POINTER(libcrypto.EVP_aes_256_gcm())
    length, hidden, tag = ctypes.c_int(), ctypes.create_string_buffer(len(hello)), ctypes.create_string_buffer(16)
    made = []
    for number in range(first, first + count):
        place = struct.pack(">Q", number)
        libcrypto.EVP_EncryptInit_ex(context, cipher, None, key, salt + place)
        head = struct.pack(">BHH", HANDSHAKE, TLS_1_2, len(hello))
        libcrypto.EVP_EncryptUpdate(context, None, ctypes.byref(length), place + head, 13)
        libcrypto.EVP_EncryptUpdate(context, hidden, ctypes.byref(length), hello, len(hello))
        libcrypto.EVP_EncryptFinal_ex(context, None, ctypes.byref(length))
        libcrypto.EVP_CIPHER_CTX_ctrl(context, GET_TAG, 16, tag)
        made.append(struct.pack(">BHH", HANDSHAKE, TLS_1_2, len(hello) + 24) + place + hidden.raw + tag.raw)
    return b"".join(made)
